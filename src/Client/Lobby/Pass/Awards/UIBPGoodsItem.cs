namespace Vexmoor.Client;

/// <summary>One award of a level, with the marks of its state.</summary>
public sealed class UIBPGoodsItem : Component
{
    public UIGoodsItem Awd = null!;
    public CanvasGroup LockState = null!;
    public SceneObject LockIcon = null!;
    public SceneObject Glow = null!;

    /// <summary>0 for the free award, 1 and 2 for the golden ones.</summary>
    public int ClickId;

    /// <summary>Of an award that cannot be claimed yet.</summary>
    public float DimAlpha = 0.4f;

    private BattlePassportLvData? _level;

    /// <summary>Hides itself where the level has no such award.</summary>
    public void Show(BattlePassportLvData level, bool isSelected)
    {
        if (_level != level)
        {
            _level = level;
            Awd.InitUI(BPGoods.Of(level, ClickId), OnClickBPItem);
            Awd.SetShowCount(Awd.Data?.Count > 1);
        }

        eBPLvAwdsState state = ClickId == 0 ? level.BaseAwdState : level.HonourAwdState;
        SceneObject.SetActive(Awd.Data != null);
        Awd.Cell.State = state == eBPLvAwdsState.Got ? CellState.Claimed : CellState.Normal;
        Awd.Cell.IsSelected = isSelected;
        LockState.Alpha = state == eBPLvAwdsState.Cannot && !isSelected ? DimAlpha : 1;
        LockIcon.SetActive(ClickId > 0 && state != eBPLvAwdsState.Got && !BattlePassportMgr.Instance.IsCharge);
        Glow.SetActive(state == eBPLvAwdsState.CanGet);
    }

    private void OnClickBPItem(UIGoodsItem cell) => GetComponentInParent<UIBattlePassportAwardItem>()!.ClickItem(this);
}
