namespace Vexmoor.Client;

/// <summary>A team's vote on giving up. It sends the local player's answer, and otherwise only mirrors the match.</summary>
[NeedsRect]
public sealed class UIGiveUpTips : Component, IUpdate
{
    private const float OutcomeSeconds = 3;

    /// <summary>The question comes unasked, so a touch already on its way must not answer it.</summary>
    private const float RestSeconds = 1;

    private const float RestingAlpha = 0.5f;

    public Animator Anim = null!;
    public Text Text_Content = null!;
    public Text Text_CurWaitTime = null!;
    public CanvasGroup Buttons = null!;

    /// <summary>The own request accepted and refused, then the teammate's.</summary>
    public UIImageSwitch ImageSwitch_ResultTip = null!;

    private int _shownSeconds = -1;

    public enum State
    {
        Close,
        WaitAgree,
        WaitSelect,
    }

    public State CurState { get; private set; }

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
            ShowTimeLeft(host.IsAgreeGiveup ? teammate : host);
        }
        else if (CurState != State.Close)
        {
            ShowOutcome(isAccepted: host.IsAgreeGiveup || host.IsFinish);
        }
    }

    // A bot agrees before the next frame is drawn, so the request is heard as it is made.
    protected override void OnStart() => BattleStuff.HostPlayer?.GiveupCallback += OnPlayerGiveup;

    protected override void OnDestroy() => BattleStuff.HostPlayer?.GiveupCallback -= OnPlayerGiveup;

    private static void Answer(bool agrees)
    {
        var command = FrameCommandHelper.CreatHostCommand<CommandGiveUp>();
        command.IsAgree = agrees;
        UIBattleHelper.SendCommand(command, onResult: null, repeatable: true);
    }

    private void OnPlayerGiveup(BattlePlayer player, bool isAgree)
    {
        if (isAgree && !BattleStuff.IsSpeedUpMode && player.Teammate is { IsAgreeGiveup: false })
        {
            Open(State.WaitAgree);
        }
    }

    private void Open(State state)
    {
        if (state == CurState)
        {
            return;
        }

        CurState = state;
        Text_Content.Key = state == State.WaitAgree ? "UIBattle_Info_12" : "UIBattle_Info_11";
        Buttons.SceneObject.SetActive(state == State.WaitSelect);
        SetResting(true);
        Invoke(() => SetResting(false), RestSeconds);
        ImageSwitch_ResultTip.SceneObject.SetActive(false);
        Anim.SetTrigger("OnShow");
    }

    private void SetResting(bool rests)
    {
        Buttons.Interactable = !rests;
        Buttons.Alpha = rests ? RestingAlpha : 1;
    }

    private void ShowTimeLeft(BattlePlayer asked)
    {
        int seconds = (asked.Context.ModeCfgBase.GiveUpWaitTimeMs - asked.GiveUpWaitTimeMs) / 1000;
        if (seconds != _shownSeconds)
        {
            Text_CurWaitTime.Value = ConvertSecondsToMMSS(seconds);
        }

        _shownSeconds = seconds;
    }

    private void ShowOutcome(bool isAccepted)
    {
        ImageSwitch_ResultTip.SceneObject.SetActive(true);
        ImageSwitch_ResultTip.SetImage((CurState == State.WaitAgree ? 0 : 2) + (isAccepted ? 0 : 1));
        CurState = State.Close;
        Anim.ResetTrigger("OnShow");
        Anim.SetTrigger("OnHide");
        CancelInvoke();
        Invoke(() => ImageSwitch_ResultTip.SceneObject.SetActive(false), OutcomeSeconds);
    }
}
