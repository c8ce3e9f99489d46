/*
 * Keeps a pool of highlight copies that follows a changing number of targets. In each LateUpdate
 * the base class resets its count and calls MarkAll, where a subclass calls Mark once per target.
 * Mark reuses a copy or clones a new one, and copies left over are hidden. Disabling the component
 * destroys them all.
 */
using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

/// <summary>While its object is active, keeps a copy of a hidden highlight over each of several targets.</summary>
public abstract class GuideHighlightCopies : Component, ILateUpdate
{
    public SceneObject Highlight = null!;
    public Vector3 OffsetPos;

    private readonly List<SceneObject> _copies = [];
    private int _used;

    public void LateUpdate()
    {
        _used = 0;
        MarkAll();
        // With three copies and two marks in this frame, only the copy at index 2 is hidden. It
        // stays in the list for later frames.
        for (int i = _used; i < _copies.Count; i++)
        {
            _copies[i].SetActive(false);
        }
    }

    protected abstract void MarkAll();

    protected void Mark(Vector3 position)
    {
        // The list grows only when every copy is already used in this frame, so it never holds
        // more copies than the largest number of marks in one frame.
        if (_used == _copies.Count)
        {
            _copies.Add(Highlight.Clone(Transform));
        }

        SceneObject copy = _copies[_used++];
        // The source highlight is hidden and a reused copy may have been switched off, so both
        // need activating.
        copy.SetActive(true);
        copy.Transform.Position = position + OffsetPos;
    }

    protected override void OnDisable()
    {
        _copies.ForEach(static copy => copy.Destroy());
        _copies.Clear();
    }
}

public sealed class GuideFollowHandStarUpHelper : GuideHighlightCopies
{
    private const float Waist = 0.5f;

    protected override void MarkAll()
    {
        foreach (HeroCardElement slot in GuideMatch.HandSlots)
        {
            if (GuideMatch.OffersStarUp(slot))
            {
                // The lift is added in scene space, before the conversion to the interface's
                // space.
                Mark(UIBattleEffectRoot.FromScene(slot.Transform.Position + Waist * Vector3.UnitY));
            }
        }
    }
}

public sealed class GuideFollowShopStarUpHelper : GuideHighlightCopies
{
    protected override void MarkAll()
    {
        foreach (UIBattleHeroCardElement slot in GuideMatch.ShopSlots)
        {
            if (slot.IsCanStarUp)
            {
                Mark(BaseFollow.PlaceOf(slot.Transform));
            }
        }
    }
}

/// <summary>Marks the sign of the first active synergy on every piece that has it.</summary>
public sealed class GuideFollowTriggerBuffHelper : GuideHighlightCopies
{
    protected override void MarkAll()
    {
        if (UIBattleGroupBuffPanel.Instance?.ActiveBuffs is not [{ Data.Res: { } identity }, ..])
        {
            // Returning without a mark leaves the count at 0, so LateUpdate hides all the copies.
            return;
        }

        IReadOnlyList<UIChessmanMountElement> mounts = UIChessmanInfoShowPresenter.Instance.RoleMountElements;
        for (int i = 0; i < mounts.Count; i++)
        {
            if (mounts[i].TotemView is { Data: not null, SceneObject.ActiveInHierarchy: true } totems
                && totems.IdentityToObjDict.TryGetValue(identity, out SceneObject? sign))
            {
                Mark(BaseFollow.PlaceOf(sign.Transform));
            }
        }
    }
}
