/*
 * Finds the watched player's pieces that carry a synergy and puts pooled effects on them. Show
 * leaves a lasting mark at the foot of each piece and remembers it in _marks until Clear gives it
 * back, whereas FlyTo starts trails that are not tracked here. Both need a watched player.
 */
namespace Vexmoor.Client;

/// <summary>Shows on the watched player's pieces which of them carry a synergy.</summary>
internal sealed class SynergyMarks
{
    private const string TrailKey = "Effect/Prefabs/UI:ui_buffActive";
    private const float MarkScale = 1.2f;

    private readonly List<SceneObject> _marks = [];

    /// <summary>Lets a spark fly from each such piece on the board to the synergy's sign.</summary>
    public static void FlyTo(Transform sign, IdentityRes identity)
    {
        foreach (ChessmanBattleData piece in BattleStuff.LockPlayer!.BattleCardsData.Chessmans)
        {
            if (Carries(piece.Data, identity) && UIBattleHelper.FindRole(piece) is { } role)
            {
                SceneObject? trail = GameObjectPoolMgr.Alloc(TrailKey, UIBattleEffectRoot.Instance.Transform);
                trail?.GetComponent<FXChainMoveTrail>()?.Play(role.Transform, sign);
            }
        }
    }

    public void Show(IdentityRes identity)
    {
        // Only one synergy is marked at a time, and a repeated call follows pieces that have come
        // or gone.
        Clear();
        foreach (ChessmanCardData card in UIBattleHelper.GetPlayerAllChessman(BattleStuff.LockPlayer!))
        {
            // A piece without a model point, or for which the pool yields no effect, is left
            // unmarked.
            if (Carries(card, identity) && UIBattleHelper.FindRoleModelPoint(card, EffectAttachPos.Foot) is { } place
                && GameObjectPoolMgr.Alloc(identity.SelectEffect, place.Transform) is { } mark)
                {
                mark.SetLayerRecursively(Layers.Default);
                mark.Transform.LocalScale = new Vector3(MarkScale);
                _marks.Add(mark);
            }
        }
    }

    public void Clear()
    {
        _marks.ForEach(GameObjectPoolMgr.Recycle);
        // Emptied after recycling, so that a second Clear does not return the same marks to the
        // pool again.
        _marks.Clear();
    }

    private static bool Carries(ChessmanCardData card, IdentityRes identity) => card.Res.CheckIdentityTypeByValue(identity.ResId);
}
