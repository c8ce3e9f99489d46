/*
 * Carries one equipment operation as a type, two equipment ids and a position. PlayerCommand
 * checks the sender and then calls Exec, which picks the player method by OptType. Moves to hand
 * or board go through ToHand and ToBoard, where DestEquipId decides between composing and plain
 * equipping.
 */
namespace Vexmoor.Simulation;

/// <summary>Composes equipment, puts it on a piece, or gives it to the teammate.</summary>
[CommandType(SEQTYPE.SEQTYPE_COMPOSE_EQUIPMENT)]
public sealed class CommandEquipmentOperation : PlayerCommand
{
    public OperationType OptType;
    /// <summary>
    /// A hand slot for the hand operations, which ignore PosY; together with PosY a cell for the
    /// board operations.
    /// </summary>
    public int PosX;
    public int PosY;
    public uint SrcEquipId;

    /// <summary>What is to be composed; 0 for nothing.</summary>
    public uint DestEquipId;

    /// <summary>
    /// The number of each value goes over the wire, so reordering them changes what a sent command
    /// means.
    /// </summary>
    public enum OperationType
    {
        Depot,
        DepotToHand,
        DepotToBattle,

        /// <summary>Composes the source in the depot first.</summary>
        DepotToHandleIndirectly,

        DepotToBattleIndirectly,
        DepotGiveTeamPlayer,
    }

    public override void Pack(SeqData data) => data.ComposeEquipment = new SeqComposeEquipment
    {
        Type = (uint)OptType,
        SrcPos = SrcEquipId,
        DstPosX = (uint)PosX,
        DstPosY = (uint)PosY,
        EquipId = DestEquipId,
    };

    /// <summary>
    /// Without a payload this reads as Depot with DestEquipId 0.
    /// </summary>
    public override void Unpack(SeqData data)
    {
        SeqComposeEquipment payload = data.ComposeEquipment ?? new();
        OptType = (OperationType)payload.Type;
        SrcEquipId = payload.SrcPos;
        PosX = (int)payload.DstPosX;
        PosY = (int)payload.DstPosY;
        DestEquipId = payload.EquipId;
    }

    /// <summary>
    /// In the indirect cases a failed composition of the source ends the command before anything is
    /// put on a piece.
    /// </summary>
    protected override CommandExecResult Exec(BattlePlayer player) => OptType switch
    {
        OperationType.Depot => ResultOf(player.ComposeEquipment(DestEquipId)),
        OperationType.DepotToHand => ResultOf(ToHand(player)),
        OperationType.DepotToBattle => ResultOf(ToBoard(player)),
        OperationType.DepotToHandleIndirectly => ResultOf(player.ComposeEquipment(SrcEquipId) && ToHand(player)),
        OperationType.DepotToBattleIndirectly => ResultOf(player.ComposeEquipment(SrcEquipId) && ToBoard(player)),
        OperationType.DepotGiveTeamPlayer => player.GiveEquip(SrcEquipId),
        _ => CommandExecResult.Fail,
    };

    /// <summary>
    /// With DestEquipId 0 the source goes on as it is; otherwise it is used to compose DestEquipId
    /// on the piece.
    /// </summary>
    private bool ToHand(BattlePlayer player) => DestEquipId != 0
        ? player.ComposeEquipmentToHandChessman(SrcEquipId, DestEquipId, PosX)
        : player.EquipmentDepotToHandChessman(SrcEquipId, PosX);

    private bool ToBoard(BattlePlayer player) => DestEquipId != 0
        ? player.ComposeEquipmentToBattleChessman(SrcEquipId, DestEquipId, PosX, PosY)
        : player.EquipmentDepotToBattleChessman(SrcEquipId, PosX, PosY);
}
