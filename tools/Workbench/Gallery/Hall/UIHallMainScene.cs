/*
 * Shows the hall screen in several states, from the plain home view to a busy one with matching,
 * bonuses, a marquee and chat. The base class has already entered the hall when a method runs.
 * Methods that need a different player call EnterHall again with a change to the login, and only
 * then touch the managers.
 */
namespace Vexmoor.Workbench;

/// <summary>The hall screen over the town.</summary>
public sealed class UIHallMainScene : HallScene
{
    private static UIHallMain Hall => UIHallMain.Instance;

    public void Home() => Choose(PVPMODE.VEXMOOR_RANK);

    public void Menus()
    {
        EnterHall(login => login.Base.Level = 3);
        Choose(PVPMODE.VEXMOOR_RANK);
        Hall.CityLeftPanel.ShowList(true);
        Hall.CityStartChessBtn.CityMode.OnModeClick();
    }

    public void Busy()
    {
        long now = Util.GetSvrUtcTime();
        EnterHall(login =>
        {
            // A row of the widest letter shows how the layout copes with a long name.
            login.UsrName = "WWWWWWWWWWWWWW";
            // EnterHall fills in Melee before it calls this delegate, so the member is not null
            // here.
            login.Melee.Progress = 2;
        });
        // Set after EnterHall, because that logs the player in anew. The values are end times,
        // 5000 and 9000 seconds ahead.
        SelfPlayerInfo.Instance.PlayerInfo.expBonus[3001] = now + 5000;
        SelfPlayerInfo.Instance.PlayerInfo.candyBonus[3051] = now + 9000;
        Choose(PVPMODE.MELEE);
        SelfPlayerInfo.Instance.MatchingInfo.StartMatching(125, MadeUpPlayer.Id);
        UIMarquee.Open(new MarqueeData { ShowContent = "The fair closes for ten minutes at midnight" });
        Say("Tamsin", "Anyone for a team match?");
        Say("Pip", "Three Menhirs in one stall, and I had no gold left at all");

        static void Say(string name, string text) =>
            ChatMgr.Instance.AddWorldMsgData(new CSDTWorldChat { BaseInfo = new() { Id = name, UsrName = name }, Content = text });
    }

    public void MatchFound() => UIHallMatching.IsVisable = true;

    public void CatchingUp() => UIBackBattleLoading.Show(true);

    public void WeeklyAnnouncement() => UIPopupMeleeTips.Open(TeamManager.Instance.WeekMelee);

    public void WeeklyTask()
    {
        SelfPlayerInfo.Instance.MeleeProgress = 2;
        UIPopupTaskMode.Open(TeamManager.Instance.WeekMelee);
    }
}
