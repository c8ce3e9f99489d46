namespace Vexmoor.Client;

/// <summary>The awards of one level: a column of the track, or the showcase beside it.</summary>
public sealed class UIBattlePassportAwardItem : Component, IScrollViewFillItem
{
    public Text TxtLv = null!;
    public UIBPGoodsItem[] AwardItems = [];

    /// <summary>One at each lane. Either claims all that the level holds.</summary>
    public SceneObject FreeReceiveBtn = null!;

    public SceneObject GoldenReceiveBtn = null!;

    /// <summary>The level's mark on the track's line, with the line up to it and beyond it. The showcase has none.</summary>
    public SceneObject? Reached;

    public SceneObject? Passed;
    public SceneObject? Current;

    private BattlePassportLvData? _data;

    private UIHallBPAwardView View => field ??= GetComponentInParent<UIHallBPAwardView>()!;

    /// <summary>The showcase counts as level 0, so that its awards are chosen apart from those in the track.</summary>
    private int SelectLv => Reached == null ? 0 : (int)_data!.Lv;

    public void SetFillParam(object? p, int idx)
    {
        if (p is not BattlePassportLvData level)
        {
            return;
        }

        uint playerLevel = BattlePassportMgr.Instance.CurLv;
        TxtLv.Value = level.Lv.ToCachedString();
        TxtLv.Color = Theme.Color(level.Lv <= playerLevel ? "wisp.900" : "text.soft");
        Reached?.SetActive(level.Lv <= playerLevel);
        Passed?.SetActive(level.Lv < playerLevel);
        Current?.SetActive(level.Lv == playerLevel);
        ShowAwards(level);
    }

    public void Init(BattlePassportLvData level)
    {
        TxtLv.SetKey("BattlePassport_LvAward_2", level.Lv);
        ShowAwards(level);
    }

    public void ClickItem(UIBPGoodsItem item) => View.SetCurSelectItemDes(item.Awd.Data!, SelectLv, item.ClickId);

    public void OnClickReceiveAwardBtn()
    {
        if (_data is { CanGetAwdsCnt: > 0 })
        {
            BattlePassportMgr.Instance.ReqGetBPLvAward(_data.Lv, _data.GetAllAwdState());
        }
    }

    private void ShowAwards(BattlePassportLvData level)
    {
        _data = level;
        FreeReceiveBtn.SetActive(level.BaseAwdState == eBPLvAwdsState.CanGet);
        GoldenReceiveBtn.SetActive(level.HonourAwdState == eBPLvAwdsState.CanGet);
        foreach (UIBPGoodsItem item in AwardItems)
        {
            item.Show(level, View.CurSelectLv == SelectLv && View.ClickId == item.ClickId);
        }
    }
}
