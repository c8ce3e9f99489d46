using System.Collections;

namespace Vexmoor.Client;

/// <summary>Announces win streaks one after another, each with the streak fire that its player wears.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleFlashTips", true)]
public sealed class UIBattleFlashTips : UIMenu<UIBattleFlashTips>
{
    private const float ShowSeconds = 2;

    public RectTransform Container = null!;

    private readonly Queue<ShowWinTipsData> _showList = [];
    private SceneObject? _shown;
    private bool _isShowing;

    /// <summary>Reads the players' streak fires while the match loads: after a fight that would cost a frame.</summary>
    public static void Warmup(BattleContext match)
    {
        PreLoadRes();
        foreach (BattlePlayer player in match.PlayerMgr.PlayerList)
        {
            if (GoodsData.GetGoodsData(player.GetShowItem(ITEMTYPE.STREAK_WIN_TOOLTIP), ITEMTYPE.STREAK_WIN_TOOLTIP) is { } fire)
            {
                Warmupper.WarmupArtRes(UIWinToolTips.Folder + fire.ModelRes, 0);
            }
        }
    }

    public static void ShowTips(ShowWinTipsData data)
    {
        if (BattleStuff.IsSpeedUpMode)
        {
            return;
        }

        ShowPopup();
        Instance.Show(data);
    }

    public void Show(ShowWinTipsData data)
    {
        _showList.Enqueue(data);
        if (!_isShowing)
        {
            StartRoutine(ShowQueue());
        }
    }

    protected override void OnInvisable()
    {
        StopAllRoutines();
        _isShowing = false;
        _showList.Clear();
    }

    private IEnumerator ShowQueue()
    {
        _isShowing = true;
        while (_showList.TryDequeue(out ShowWinTipsData tip)
            && GoodsData.GetGoodsData(tip.Id, ITEMTYPE.STREAK_WIN_TOOLTIP) is { } fire)
            {
            GameObjectPoolMgr.Recycle(ref _shown);
            _shown = UIBattleHelper.GetWinToolTips(fire.ModelRes, Container);
            _shown?.GetComponent<UIWinToolTips>()?.Init(tip.Content, tip.WinCount, tip.Idx);
            UISounds.Play("Sound/UI:winstreak");
            yield return Wait.Seconds(ShowSeconds);

            // The last one stays longer, unless another comes.
            double end = Time.Now + ShowSeconds;
            yield return Wait.Until(() => _showList.Count > 0 || Time.Now >= end);
        }

        IsVisable = false;
    }

    /// <summary>The streak fire's item, the number of wins, the banner's style and its text.</summary>
    public readonly record struct ShowWinTipsData(uint Id, int WinCount, int Idx, string Content);
}
