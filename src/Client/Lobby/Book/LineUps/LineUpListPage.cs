/*
 * Lists the line-ups by weight, with each item of the scroll view being a row of them and not a
 * single one.
 */
namespace Vexmoor.Client;

/// <summary>All line-ups, two to a row, the lowest weight first.</summary>
public abstract class LineUpListPage : UIAttach
{
    private const int InRow = 2;

    public ScrollViewFiller ScrollView = null!;

    public override void InitUI(object? arg)
    {
        CfgDataMgr.Instance.GetLineUpDatas(out List<LineUpData> lineUps);
        // Five line-ups make rows of two, two and one, so a row must cope with a missing second.
        // Equal weights keep their configured order.
        ScrollView.ItemsParams = lineUps.OrderBy(lineUp => lineUp.Weight).Chunk(InRow).ToList();
        ScrollView.RefreshItems();
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicLineUpInfo")]
public sealed class UIPicLineUpInfo : LineUpListPage
{
    public override uint param => AttachTab.PicLineUpInfo;
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBattleLineUpInfo")]
public sealed class UIPicBattleLineUpInfo : LineUpListPage
{
    public override uint param => AttachTab.PicBattleLineUpInfo;
}
