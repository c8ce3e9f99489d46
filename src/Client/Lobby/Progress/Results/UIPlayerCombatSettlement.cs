/*
 * Fills one row of the result table from the CampData the scroll view hands to SetFillParam, and
 * draws on the Settlement of UIHallCombatSettlement for what concerns the whole match. Rows are
 * filled repeatedly and with changing players, so _line remembers whose data is shown. The
 * player's own row may count up the first win's bonus in a routine, which survives a refill with
 * the same line and is stopped by another. Match.DailyFirstWin stays set until that count has
 * finished; later fills show the sum at once.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>One player's row in the table of a match.</summary>
[NeedsRect]
public sealed class UIPlayerCombatSettlement : Component, IScrollViewFillItem
{
    private const float FirstWinStepSeconds = 0.2f;
    private const int FirstWinSteps = 10;
    private const int SmallestFirstWinStep = 10;

    public Image picFrame = null!;
    public Sprite? Plain;
    public Sprite? Own;
    public PlaceBadge Place = null!;
    public ResultPlayer Player = null!;
    public Image picCup = null!;
    public SceneObject aiIcon = null!;
    public Text textCupName = null!;
    public Text textRoundAll = null!;
    public Text textRoundOr = null!;
    public LineUpView LineUp = null!;
    public Text textValue = null!;
    public Text textMoney = null!;
    public SceneObject picAward = null!;
    public Text textAwardCount = null!;
    public SceneObject picFirstWin = null!;
    public SceneObject textOnAward = null!;
    public SceneObject textIsBattle = null!;

    private CampData? _line;
    private Routine? _firstWin;

    private static PvpCombatSettlement Match => UIHallCombatSettlement.Instance.Settlement;

    public void SetFillParam(object? p, int idx)
    {
        // A row that now shows another line must not go on writing the old count into it.
        if (!ReferenceEquals(p, _line))
        {
            _firstWin?.Stop();
        }

        _line = p as CampData;
        if (_line == null)
        {
            return;
        }

        // Started before the awards, as SetFirstWinText waits for this entrance to pass 0.8.
        GetComponent<RowEntrance>()!.Play(idx);
        ShowBattlePlayerData(_line);
        LineUp.Show(_line.PlayerStat.ChessList);
        LineUp.ShowPieces(UIHallCombatSettlement.Instance.ShowsPieces);
        // LineUp.Value is read only after LineUp.Show has been given this player's pieces.
        textValue.Value = Gold(LineUp.Value);
        textMoney.Value = Gold(_line.PlayerStat.Money);
        ShowPlayerAwards(_line);
    }

    private static string Gold(long amount) => amount == 0 ? "--" : "<icon=gold>" + NumberText.Of(amount);

    private void ShowBattlePlayerData(CampData line)
    {
        CSDTPvpPlayerStat stat = line.PlayerStat;
        // Only a custom match marks a robot as one and leaves out its cup; in other modes its row
        // shows a cup like a player's.
        bool isDoll = Match.Mode == PVPMODE.CUSTOM && stat.IsRobot;
        var standing = CupStanding.Of(stat.MMR);
        picFrame.Sprite = line.IsMySelf ? Own : Plain;
        Place.SceneObject.SetActive(!Match.TwoVStwo);
        Place.Show(line);
        Player.Show(Match.TwoVStwo ? null : stat);
        aiIcon.SetActive(isDoll);
        picCup.Sprite = isDoll ? null : standing.Icon;
        textCupName.Value = isDoll ? "" : standing.Name;
        textRoundAll.Value = stat.Round.ToCachedString();
        textRoundOr.Value = stat.WinRound + stat.FailRound == 0 ? "--" : $"{stat.WinRound}-{stat.FailRound}";
    }

    private void ShowPlayerAwards(CampData line)
    {
        PvpStatusManager matches = PvpStatusManager.Instance;
        // Robots get their count by rank, players by their id.
        int count = line.PlayerStat.IsRobot ? matches.GetAwardByRabot(line.Rank) : matches.GetEvalAwardCount(line.PlayerStat.Id);
        int bonus = line.IsMySelf ? Match.DailyFirstWinAward : 0;
        bool isShown = Match.NormalPvpShow;
        bool isPaid = count + bonus > 0;
        bool isPlaying = !line.IsMySelf && !line.PlayerStat.IsDeath;
        // While isShown holds, exactly one of these three is active: an award, no award, or a
        // match still being played. The own row never counts as playing.
        picAward.SetActive(isShown && isPaid);
        textOnAward.SetActive(isShown && !isPaid && !isPlaying);
        textIsBattle.SetActive(isShown && !isPaid && isPlaying);
        picFirstWin.SetActive(isShown && bonus > 0);
        if (!(isShown && line.IsMySelf && Match.DailyFirstWin))
        {
            ShowCount(count + bonus, "text.main");
        }
        else if (_firstWin is not { IsRunning: true })
        {
            StartRoutine(ref _firstWin, SetFirstWinText(count, count + bonus));
        }
    }

    private IEnumerator SetFirstWinText(int count, int target)
    {
        // Rounds up, so ten steps are enough. A bonus of 250 goes in ten steps of 25; one of 35
        // would give 4, is raised to 10, and goes 10, 10, 10, 5.
        int step = Math.Max(SmallestFirstWinStep, (target - count + FirstWinSteps - 1) / FirstWinSteps);
        ShowCount(count, "mark.number");
        yield return Wait.Until(() => GetComponent<RowEntrance>()!.Progress > 0.8f);
        while (count < target)
        {
            yield return Wait.Seconds(FirstWinStepSeconds);
            count = Math.Min(target, count + step);
            ShowCount(count, "mark.number");
            UISounds.Play(count < target ? UISounds.Click : "Sound/UI/dailyfirstwin");
        }

        // Reached only by a full count. A routine stopped earlier leaves the flag set, and the
        // next fill of the own row starts over.
        Match.DailyFirstWin = false;
    }

    private void ShowCount(int count, string color)
    {
        textAwardCount.Value = NumberText.Of(count);
        textAwardCount.Color = Theme.Color(color);
    }
}
