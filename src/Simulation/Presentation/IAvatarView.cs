namespace Vexmoor.Simulation;

/// <summary>A player's avatar at a board.</summary>
public interface IAvatarView
{
    BattlePlayer Player { get; }

    void ForceMoveToPos(CommandMoveChessPlayer.EMoveType moveType, Vector2d pos);
}
