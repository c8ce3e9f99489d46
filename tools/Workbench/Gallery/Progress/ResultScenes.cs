/*
 * Settles a made-up match and opens the panels that report it. Settle builds a status with usual
 * values, lets the scene adjust it and books it with PvpStatusManager; the panel is opened after
 * that, because it is given no status itself. The scenes then let time pass or wait for a button,
 * which decides how much of the panel has played when the state is reached.
 */
namespace Vexmoor.Workbench;

/// <summary>A scene in which a match has just been settled.</summary>
public abstract class ResultScene : HallScene
{
    protected internal override float SettleSeconds => 0.5f;

    protected static PvpStatusManager Matches => PvpStatusManager.Instance;

    protected static void Settle(Action<CSNtfPvpStatus>? adjust = null)
    {
        var status = new CSNtfPvpStatus
        {
            PvpId = 7, Status = 1, Mode = PVPMODE.VEXMOOR_RANK, MMRChangeOne = 40, Stat = new() { MMR = 1290, ChessPlayerSkin = 10001 },
            Level = 12, CurrencyExp = 420, ChangeExp = 80, WeekExp = 720, EvalWeekMoney = 760, EvalWeekMoneyLimit = 1500,
            Award = { new Award { Id = 1000, Count = 58 } },
        };
        // Runs before the booking, so a scene can replace single values or add to the award lists
        // and leave the rest as they are.
        adjust?.Invoke(status);
        Matches.Book(status);
    }
}

public sealed class UIHallSettlementScene : ResultScene
{
    public void Gain() => Show(1290, 40, seconds: 1.2);

    public void NewCup() => Show(1256, 100, seconds: 5);

    public void LostCup() => Show(1150, -100, seconds: 4.5);

    public void TopCup() => Show(3140, 42, seconds: 0);

    /// <summary>
    /// The rating and its change are set together, as the two must describe the same match. With 0
    /// seconds, only the settling time of the base class is left to pass.
    /// </summary>
    private void Show(uint rating, int change, double seconds)
    {
        Settle(status => (status.Stat.MMR, status.MMRChangeOne) = (rating, change));
        UIHallSettlement.OpenUI();
        Driver.Pass(seconds);
    }
}

public sealed class UIHallLevelUpScene : ResultScene
{
    public void NewLevel()
    {
        // Gives the pass the same level, 7, that the status reports below, so that the two agree.
        BattlePassportMgr.Instance.InitByLogin(new CSDTPassport { Period = 1, WeekIndex = 2, Level = 7 }, seasonStart: false);
        Settle(status =>
        {
            status.Level = 13;
            status.CurrencyExp = 70;
            status.ChangeExp = 120;
            status.ExtraExp = 40;
            status.PassportLevel = 7;
            status.CurrencyStar = 12;
            status.ChangeStar = 16;
            status.WeekStar = 128;
            status.LevelUpAward.Add(new Award { Id = 1000, Count = 170 });
        });
        UIHallLevelUp.OpenUI();
        // Waits for the button rather than for a fixed time, so the state does not depend on how
        // long the panel takes to offer it.
        Driver.WaitFor("UIHallLevelUp/goContinue");
    }
}

public sealed class UIHallCombatSettlementScene : ResultScene
{
    public void Second() => Show(MadeUpCareer.Standings(2), status =>
    {
        status.DailyFirstWin = true;
        // Joins the 58 that Settle already awards under the same id, so the list holds two entries
        // for 1000.
        status.Award.Add(new Award { Id = 1000, Count = 50, Para = { 1 } });
        status.LevelUpAward.Add(new Award { Id = 3501, Count = 1 });
    });

    public void OutEarly()
    {
        // The five camps above are still playing, and the player loses rating.
        Show(MadeUpCareer.Standings(6, isOver: false), status => status.MMRChangeOne = -18);
        Driver.Tap("buttonBuffer");
    }

    /// <summary>
    /// Two to a camp makes four camps, of which the player's is second.
    /// </summary>
    public void Pairs() => Show(MadeUpCareer.Standings(2, campSize: 2), status => (status.Mode, status.MeleeRule) = (PVPMODE.MELEE, 6));

    public void Sharing()
    {
        Show(MadeUpCareer.Standings(1));
        Driver.Tap("BtnShare");
    }

    private void Show(CSDTPvpCampResult standings, Action<CSNtfPvpStatus>? adjust = null)
    {
        // The status has to be booked before Matches makes the settlement from the standings.
        Settle(adjust);
        UIHallCombatSettlement.OpneUI(
            Matches.CreatPvpCombatSettlement([.. standings.Camp], SelfPlayerInfo.Instance.PlayerInfo, normalPvpShow: true));
        Driver.Pass(1.4);
    }
}
