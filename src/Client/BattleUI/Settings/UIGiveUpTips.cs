/*
 * Shows a team's vote by comparing the two players' agreement flags in each frame. Flags that
 * differ mean a vote is running, so Update opens the panel and shows the time left; flags that are
 * equal again while the panel is open mean it has ended, and ShowOutcome closes it with a result.
 * The two callbacks supply what polling can miss: a request answered before the next Update, and
 * whether a refusal came from silence. The buttons only send a command, and the panel changes when
 * the match does.
 */
namespace Vexmoor.Client;

/// <summary>A team's vote on giving up. It sends the local player's answer, and otherwise only mirrors the match.</summary>
[NeedsRect]
public sealed class UIGiveUpTips : Component, IUpdate
{
    private const float OutcomeSeconds = 3;

    public Animator Anim = null!;
    public Text Text_Content = null!;
    public Text Text_CurWaitTime = null!;
    public SceneObject Buttons = null!;

    /// <summary>In the order of <see cref="Outcome"/>.</summary>
    public UIImageSwitch ImageSwitch_ResultTip = null!;

    /// <summary>
    /// The text is rewritten only when the second changes; -1 differs from a countdown's first
    /// value, so that one is written.
    /// </summary>
    private int _shownSeconds = -1;
    /// <summary>
    /// Noted by OnTeammateGiveup and read by OutcomeFor, which could not tell silence from refusal
    /// by the flags alone.
    /// </summary>
    private bool _isUnanswered;

    public enum State
    {
        Close,
        WaitAgree,
        WaitSelect,
    }

    /// <summary>
    /// The number of each value picks the image in ShowOutcome, so reordering them would show the
    /// wrong result.
    /// </summary>
    private enum Outcome
    {
        MateAgrees,
        MateRefuses,
        TeamGivesUp,
        TeamPlaysOn,
        MateIsSilent,
    }

    public State CurState { get; private set; }

    /// <summary>
    /// 125 seconds give "02:05", and a negative time gives "00:00".
    /// </summary>
    public static string ConvertSecondsToMMSS(int seconds) => $"{Math.Max(0, seconds) / 60:00}:{Math.Max(0, seconds) % 60:00}";

    public void OnClickAgree() => Answer(true);

    public void OnClickCancel() => Answer(false);

    public void Update()
    {
        if (BattleStuff.IsSpeedUpMode || BattleStuff.HostPlayer is not { Teammate: { } teammate } host)
        {
            return;
        }

        if (host.IsAgreeGiveup != teammate.IsAgreeGiveup)
        {
            Open(host.IsAgreeGiveup ? State.WaitAgree : State.WaitSelect);
            // The clock is that of the player who still has to answer: the teammate's after the
            // local player has asked, otherwise the local player's own.
            ShowTimeLeft(host.IsAgreeGiveup ? teammate : host);
        }
        else if (CurState != State.Close)
        {
            // Both flags are equal here, so the host's speaks for both. A host who is already
            // finished counts as accepted even if the flags are off.
            ShowOutcome(OutcomeFor(teammate, isAccepted: host.IsAgreeGiveup || host.IsFinish));
        }
    }

    // A bot agrees before the next frame is drawn, so the request is heard as it is made.
    protected override void OnStart()
    {
        BattleStuff.HostPlayer?.GiveupCallback += OnPlayerGiveup;
        BattleStuff.HostPlayer?.Teammate?.GiveupCallback += OnTeammateGiveup;
    }

    protected override void OnDestroy()
    {
        BattleStuff.HostPlayer?.GiveupCallback -= OnPlayerGiveup;
        BattleStuff.HostPlayer?.Teammate?.GiveupCallback -= OnTeammateGiveup;
    }

    private static void Answer(bool agrees)
    {
        CommandGiveUp command = FrameCommandHelper.CreatHostCommand<CommandGiveUp>();
        command.IsAgree = agrees;
        UIBattleHelper.SendCommand(command, onResult: null, repeatable: true);
    }

    /// <summary>Whoever is away says nothing: the match agrees for them, or refuses when the time is up.</summary>
    private Outcome OutcomeFor(BattlePlayer teammate, bool isAccepted) => (CurState, isAccepted) switch
    {
        (State.WaitAgree, true) when teammate.IsOnline => Outcome.MateAgrees,
        (State.WaitAgree, false) => _isUnanswered ? Outcome.MateIsSilent : Outcome.MateRefuses,
        (_, true) => Outcome.TeamGivesUp,
        (_, false) => Outcome.TeamPlaysOn,
    };

    /// <summary>
    /// A refusal after the limit has passed means nobody answered. With a limit of 30000 ms, one at
    /// 30016 is silence and one at 12000 a real "No".
    /// </summary>
    private void OnTeammateGiveup(BattlePlayer player, bool isAgree) =>
        _isUnanswered = !isAgree && player.GiveUpWaitTimeMs > player.Context.ModeCfgBase.GiveUpWaitTimeMs;

    /// <summary>
    /// Opening at once puts the panel in WaitAgree. If the teammate agrees before the next Update,
    /// that Update finds an open panel with equal flags and can show the outcome.
    /// </summary>
    private void OnPlayerGiveup(BattlePlayer player, bool isAgree)
    {
        if (isAgree && !BattleStuff.IsSpeedUpMode && player.Teammate is { IsAgreeGiveup: false })
        {
            Open(State.WaitAgree);
        }
    }

    private void Open(State state)
    {
        // Update calls this in each frame of a vote; without the check the show trigger would be
        // set again and again.
        if (state == CurState)
        {
            return;
        }

        CurState = state;
        Text_Content.Key = state == State.WaitAgree ? "UIBattle_Info_12" : "UIBattle_Info_11";
        Buttons.SetActive(state == State.WaitSelect);
        ImageSwitch_ResultTip.SceneObject.SetActive(false);
        Anim.SetTrigger("OnShow");
    }

    private void ShowTimeLeft(BattlePlayer asked)
    {
        // Whole seconds, rounded down: 17600 ms left shows 17.
        int seconds = (asked.Context.ModeCfgBase.GiveUpWaitTimeMs - asked.GiveUpWaitTimeMs) / 1000;
        if (seconds != _shownSeconds)
        {
            Text_CurWaitTime.Value = ConvertSecondsToMMSS(seconds);
        }

        _shownSeconds = seconds;
    }

    private void ShowOutcome(Outcome outcome)
    {
        ImageSwitch_ResultTip.SceneObject.SetActive(true);
        ImageSwitch_ResultTip.SetImage((int)outcome);
        // Stops Update from coming here again, so each outcome is shown once.
        CurState = State.Close;
        // A show trigger not yet used up could otherwise reopen the panel after it hides.
        Anim.ResetTrigger("OnShow");
        Anim.SetTrigger("OnHide");
        // Drops the timer of an earlier outcome, which would hide this one too soon.
        CancelInvoke();
        Invoke(() => ImageSwitch_ResultTip.SceneObject.SetActive(false), OutcomeSeconds);
    }
}
