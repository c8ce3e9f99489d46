/*
 * Takes the new season's number and prize from the change that SeasonMgr holds. The sound belongs
 * to the window's lifetime: it starts on initialization and stops on teardown, which also notifies
 * the listeners of season data, such as the award view.
 */
namespace Vexmoor.Client;

/// <summary>A season has begun: its number and the prize of its tasks.</summary>
[ResourceConfig("UI/Prefabs/Hall/Season/UIHallSeasonStart", true)]
public sealed class UIHallSeasonStart : UIMenu<UIHallSeasonStart>
{
    public Text textSNumber = null!;
    public Text textDes = null!;
    public UIGoodsItem picRole = null!;

    private uint _sound;

    public static void OpenUI() => ShowWith(window => window.InitUI());

    protected override void OnInitialize() => _sound = AudioManager.Instance?.PlaySound("Sound/UI/seasonpopup") ?? 0;

    protected override void OnUninitialize()
    {
        AudioManager.Instance?.StopSound(_sound);
        SeasonMgr.Instance.NotifyDataChange();
    }

    private void InitUI()
    {
        // Without a change the texts and the prize are left as they are. A change may also lack a
        // prize; its name is then empty.
        if (SeasonMgr.Instance.CloneRankSeason is { } change)
        {
            textSNumber.SetKey("BattlePassport_Season", change.RankSeasonEval.NewIndex);
            textDes.Value = change.GoodsData?.Name ?? "";
            picRole.InitUI(change.GoodsData, bDefCB: true);
        }
    }
}
