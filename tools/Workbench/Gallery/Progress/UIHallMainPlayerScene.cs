/*
 * Opens the profile panel for the player or for a rival, and its pages by tapping buttons on the
 * player's own profile. Open adds seasons and extras to the login record before the hall is
 * entered, as the panel reads the player that the login has made.
 */
namespace Vexmoor.Workbench;

public sealed class UIHallMainPlayerScene : HallScene
{
    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    protected internal override void Open() => EnterHall(login =>
    {
        MadeUpCareer.AddSeasons(login);
        login.Extra.RivodavuInviteCode = "MOOR-7Q2";
        login.Extra.FansCount = 14;
        login.Extra.ExpBonus[3001] = login.ServerTime + 7200;
    });

    public void Own() => UIHallMainPlayer.OpenUI(Player);

    public void Another()
    {
        PlayerInfo rival = MadeUpCareer.Rival(4);
        rival.SceneId = Player.SceneId;
        rival.ChessPlayerSkin = 10003;
        UIHallMainPlayer.OpenUI(rival);
    }

    public void Figures() => Tap("btnPlayerStat");

    public void NoHistory() => Tap("btnPlayerCombatSettlement");

    /// <summary>
    /// Adds to the history while its page is already open. The ids and times fall from one match to
    /// the next, the modes alternate, and the places come out as 1, 4, 7, 2, 5, 8, 3, 6, so each
    /// place is seen once.
    /// </summary>
    public void History()
    {
        NoHistory();
        for (int i = 0; i < 8; i++)
        {
            PvpStatusManager.Instance.AddToHistory(new PvpHistoryData
            {
                PvpId = (ulong)(20 - i),
                CreateTime = Util.GetSvrUtcTime() - 9000 * i,
                Mode = (PVPMODE)(i % 2),
                CampResult = MadeUpCareer.Standings(place: 1 + i * 3 % 8),
            }, Player);
        }
    }

    public void Ladder() => Tap("Ladder");

    public void Share() => Tap("btnShare");

    private void Tap(string button)
    {
        Own();
        Driver.Tap($"UIHallMainPlayer/{button}");
    }
}
