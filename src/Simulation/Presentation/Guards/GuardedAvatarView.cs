/*
 * Sends each command for an avatar through Guarded.Call, so a view that throws does not cut its
 * caller short.
 */
namespace Vexmoor.Simulation;

/// <summary>Catches and logs the exceptions of an avatar's view.</summary>
internal sealed class GuardedAvatarView(IAvatarView view) : IAvatarView
{
    /// <summary>
    /// Gives the wrapped view itself; calls made on it bypass the guard.
    /// </summary>
    public IAvatarView Inner => view;

    public void ForceMoveToPos(CommandMoveChessPlayer.EMoveType moveType, Vector2d pos) =>
        Guarded.Call(static x => x.view.ForceMoveToPos(x.moveType, x.pos), (view, moveType, pos));

    public void AddEffectRes(uint id, ChessmanPlayerEffectResMeta effect) =>
        Guarded.Call(static x => x.view.AddEffectRes(x.id, x.effect), (view, id, effect));

    public void RemoveEffectRes(uint id) => Guarded.Call(static x => x.view.RemoveEffectRes(x.id), (view, id));
}
