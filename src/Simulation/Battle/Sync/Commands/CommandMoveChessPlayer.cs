/*
 * Sends the avatar to a position, either by Move or by Flash. Pack scales the position down to
 * whole steps of Precision and Unpack scales it up again, so the part below one step is lost.
 */
namespace Vexmoor.Simulation;

/// <summary>Moves the player's avatar. It changes nothing in the rules.</summary>
[CommandType(SEQTYPE.SEQTYPE_MOVE_CHESS_PLAYER)]
public sealed class CommandMoveChessPlayer : PlayerCommand
{
    /// <summary>The position travels in hundredths of a cell.</summary>
    public const long Precision = 10_000;

    public EMoveType MoveType;
    public Vector2d Pos;

    public enum EMoveType
    {
        Move,
        Flash,
    }

    protected override bool MarksSenderOnline => false;

    /// <summary>
    /// The division cuts off the rest: an x of 1_234_567 travels as 123 and comes back as
    /// 1_230_000.
    /// </summary>
    public override void Pack(SeqData data) =>
        data.MoveChessPlayer =
            new SeqMoveChessPlayer { MoveType = (uint)MoveType, X = (uint)(Pos.x / Precision), Y = (uint)(Pos.y / Precision) };

    public override void Unpack(SeqData data)
    {
        SeqMoveChessPlayer payload = data.MoveChessPlayer ?? new();
        MoveType = (EMoveType)payload.MoveType;
        Pos = new Vector2d((int)payload.X * Precision, (int)payload.Y * Precision);
    }

    protected override CommandExecResult Exec(BattlePlayer player)
    {
        // Unpack casts whatever number arrives, so an unknown move type is stopped here.
        if (!Enum.IsDefined(MoveType))
        {
            return CommandExecResult.Fail;
        }

        // Without a battle area or avatar nothing moves, and the command still succeeds.
        player.BattleArea?.ArtBase.SelfChessPlayer?.ForceMoveToPos(MoveType, Pos);
        return CommandExecResult.Success;
    }
}
