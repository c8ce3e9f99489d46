/*
 * Asks the controlled player to pick up the equipment with the sent id and turns the answer into
 * Success or Fail.
 */
namespace Vexmoor.Simulation;

/// <summary>Picks up equipment from the ground.</summary>
[CommandType(SEQTYPE.SEQTYPE_PICK_EQUIPMENT)]
public sealed class CommandPickEquipment : PlayerCommand
{
    public uint DropEquipmentId;

    public override void Pack(SeqData data) => data.PickEquipment = new SeqPickEquipment { EquipId = DropEquipmentId };

    /// <summary>
    /// A missing payload gives id 0.
    /// </summary>
    public override void Unpack(SeqData data) => DropEquipmentId = data.PickEquipment?.EquipId ?? 0;

    protected override CommandExecResult Exec(BattlePlayer player) => ResultOf(player.PickEquipment(DropEquipmentId));
}
