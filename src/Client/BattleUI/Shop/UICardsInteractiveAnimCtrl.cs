namespace Vexmoor.Client;

/// <summary>A row of cards that slide to the slots of a layout, so that one can be sorted in between the others.</summary>
[NeedsRect]
public sealed class UICardsInteractiveAnimCtrl : Component, ILateUpdate
{
    public RectTransform BindContent = null!;
    public RectTransform AnimContent = null!;

    /// <summary>The hidden template of a slot.</summary>
    public RectTransform BindPoint = null!;

    /// <summary>Share of the remaining distance per second.</summary>
    public float ReplySpeed = 12;

    private readonly Dictionary<UIBattleHeroCardElement, Transform> _slots = [];

    public List<UIBattleHeroCardElement> CurList { get; } = [];

    public void AddCurCtrlList(UIBattleHeroCardElement card)
    {
        Utility.ResetTransfrom(card.Transform, AnimContent);
        AddSortCard(card);
        CurList.Add(card);
    }

    /// <summary>Makes room for a card that is not part of the row.</summary>
    public void AddSortCard(UIBattleHeroCardElement card)
    {
        SceneObject slot = BindPoint.SceneObject.Clone(BindContent);
        slot.GetOrAddComponent<LayoutElement>().PreferredWidth = card.RectTransform.Rect.Width;
        slot.SetActive(true);
        _slots[card] = slot.Transform;
    }

    public void RemoveSortCardBind(UIBattleHeroCardElement card)
    {
        if (_slots.Remove(card, out Transform? slot))
        {
            slot.SceneObject.DestroyNow();
        }
    }

    public void SetCurSortCard(UIBattleHeroCardElement card, int index)
    {
        _slots[card].SiblingIndex = index;
        Layout.RebuildNow(BindContent);
    }

    /// <summary>Each card goes to the place of its hand position; empty ones fill the gaps.</summary>
    public void FreshIndex()
    {
        List<UIBattleHeroCardElement> left = [.. CurList];
        for (int place = 0; place < CurList.Count; place++)
        {
            if ((left.Find(card => card.Data?.PosX == place) ?? left.Find(card => card.Data == null)) is { } next)
            {
                left.Remove(next);
                _slots[next].SiblingIndex = place;
            }
        }
    }

    /// <summary>The place in the row that is nearest to the pointer.</summary>
    public int GetAddCardInListIndex() => NearestOf(CurList) is { } card ? _slots[card].SiblingIndex : 0;

    public UIBattleHeroCardElement? GetSortCardNearCard(UIBattleHeroCardElement sortCard) => NearestOf([.. CurList, sortCard]);

    public void LateUpdate()
    {
        foreach (UIBattleHeroCardElement card in CurList)
        {
            card.Transform.Position = Vector3.Lerp(card.Transform.Position, _slots[card].Position, MathF.Min(1, Time.Delta * ReplySpeed));
        }
    }

    private UIBattleHeroCardElement? NearestOf(List<UIBattleHeroCardElement> cards) =>
        cards.MinBy(card => MathF.Abs(_slots[card].Position.X - BoardTouch.Position.X));
}
