/*
 * One row of the list in UIHallSeasonCup: the cup, one or two texts and its awards. The first
 * award appears as a bare number, the others as item cells.
 */
namespace Vexmoor.Client;

public sealed class UISeasonCupItem : Component, IScrollViewFillItem
{
    public Image picCup = null!;
    public Text textCupName = null!;
    public Text textCupComment = null!;
    public Text textCost = null!;
    public UIGoodsItem Award = null!;

    private ViewList<UIGoodsItem> FurtherAwards => field ??= new(Award);

    public void SetFillParam(object? p, int idx)
    {
        if (p is RankSeasonEvalData row)
        {
            picCup.Sprite = CupStanding.Of(CupDataMgr.Instance.GetCupDataByCupID(row.Cup)!).Picture;
            // Needs at least one description, which UIHallSeasonCup ensures by its filter; the
            // second is optional.
            textCupName.Value = TextOf(row.Desc[0]);
            textCupComment.Value = row.Desc.Count > 1 ? TextOf(row.Desc[1]) : "";
            // Awards of 200, 1 and 3 put 200 here and leave two for the cells, where only the 3
            // shows its count. No award at all gives 0.
            textCost.Value = NumberText.Of(row.EvalAwards.FirstOrDefault()?.Count ?? 0);
            FurtherAwards.Show(GoodsData.Of(row.EvalAwards.Skip(1)), static (cell, goods) =>
            {
                cell.InitUI(goods, bDefCB: true);
                cell.SetShowCount(goods.Count > 1);
            });
        }
    }

    /// <summary>
    /// The key is tried among the simple texts first, and the configured texts serve as the
    /// fallback.
    /// </summary>
    private static string TextOf(string key) => Localization.GetTextSimple(key, out string? text) ? text : Localization.GetCfgText(key);
}
