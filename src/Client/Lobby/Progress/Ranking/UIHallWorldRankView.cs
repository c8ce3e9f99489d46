/*
 * Draws the world list that RankDataMgr holds. InitUI asks for a new list before drawing, so that
 * a request under way shows as loading. The answer or its failure arrives through
 * RankDataUpdateDlg, heard only while the page is enabled.
 */
namespace Vexmoor.Client;

[ResourceConfig("UI/Prefabs/Hall/Ranking/UIHallWorldRankView", true)]
public sealed class UIHallWorldRankView : RankPage
{
    public Text TxtNothing = null!;

    public override uint param => AttachTab.WorldRankView;

    private static RankDataMgr Ranks => RankDataMgr.Instance;

    public override void InitUI(object? arg)
    {
        Ranks.ReqGetRankData();
        UpdateContent();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Ranks.RankDataUpdateDlg += UpdateContent;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Ranks.RankDataUpdateDlg -= UpdateContent;
    }

    protected override void UpdateContent()
    {
        TxtNothing.SetKey(Ranks.IsKnown ? "Ranking_Nobody" : "NetworkMsgTimeOut");
        Show([.. Ranks.Rows.Select((row, index) => RankLine.Of(row.PlayerData, index + 1, row.Score))],
            HallRequest.IsAwaited(CSMsgID.REQ_GET_NUM_RANK));
        // Null, unlike a rank below 1, shows a dash without the not-placed note.
        UIRanking.Instance.UISelfRankItem.InitUI(Ranks.IsKnown ? Ranks.SelfRank : null, Ranks.RankThreshold);
    }
}
