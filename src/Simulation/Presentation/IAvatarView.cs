namespace Vexmoor.Simulation;

/// <summary>A player's avatar at a board.</summary>
public interface IAvatarView
{
    void ForceMoveToPos(CommandMoveChessPlayer.EMoveType moveType, Vector2d pos);

    /// <summary>Shows an effect on the avatar under a key; asking again for the same key changes nothing.</summary>
    void AddEffectRes(uint id, ChessmanPlayerEffectResMeta effect);

    void RemoveEffectRes(uint id);
}
