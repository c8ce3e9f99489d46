namespace Vexmoor.Client;

/// <summary>
/// Blocks a button, under a shade, for a moment and until the match has answered its command. On a slow line nothing else tells that the
/// press counts, and a second one would be paid again.
/// </summary>
public sealed class UIButtonCD : Component, IUpdate
{
    public Image Image_CD = null!;

    // What a standstill of the match has held up is answered by then, or lost.
    private const float SecondsAfterStandstill = 1;

    /// <summary>Seconds. The second half of them begins with the answer if that comes late.</summary>
    public float IntervalTime = 0.2f;

    private List<Graphic>? _targets;
    private float _secondsLeft;
    private double _answerDue;

    // After a new login the stream is there again a while before what the match has missed.
    private static bool IsMatchStalled =>
        BattleConnector.IsStalled || BattleStuff.FrameSynchr is NetworkFrameSynchr { IsRequestingSeqs: true };

    public void Send(IFrameCommand command, Action<CommandExecResult> onResult)
    {
        _answerDue = Time.Now + BaseFrameSynchr.AnswerSeconds;
        Rest(IntervalTime);
        UIBattleHelper.SendCommand(command, result =>
        {
            // Without an answer in time the command may still run, when a match that stands still goes on.
            _answerDue = result == CommandExecResult.Timeout ? _answerDue : 0;
            onResult(result);
        }, repeatable: false);
    }

    public void Update()
    {
        if (_secondsLeft > 0)
        {
            _answerDue = IsMatchStalled ? Time.Now + SecondsAfterStandstill : _answerDue;
            Rest(Math.Max(_secondsLeft - Time.Delta, Time.Now < _answerDue ? IntervalTime / 2 : 0));
        }
    }

    private void Rest(float seconds)
    {
        _secondsLeft = seconds;
        Image_CD.FillAmount = 2 * seconds / IntervalTime;
        _targets ??= SceneObject.GetComponentsInChildren<Graphic>().FindAll(graphic => graphic.RaycastTarget);
        foreach (Graphic target in _targets)
        {
            target.RaycastTarget = seconds == 0;
        }
    }
}
