namespace Vexmoor.Client;

/// <summary>
/// Blocks a button, under a shade, for a moment and until the match has answered its command. On a slow line nothing else tells that the
/// press counts, and a second one would be paid again.
/// </summary>
public sealed class UIButtonCD : Component, IUpdate
{
    public Image Image_CD = null!;

    /// <summary>Seconds. The second half of them begins with the answer if that comes late.</summary>
    public float IntervalTime = 0.2f;

    private List<Graphic>? _targets;
    private float _secondsLeft;
    private bool _isAwaiting;

    public void Send(IFrameCommand command, Action<CommandExecResult> onResult)
    {
        _isAwaiting = true;
        Rest(IntervalTime);
        UIBattleHelper.SendCommand(command, result =>
        {
            _isAwaiting = false;
            onResult(result);
        }, repeatable: false);
    }

    public void Update()
    {
        if (_secondsLeft > 0)
        {
            // A command that counts as unanswered may still run when a match that stands still goes on.
            bool isUndecided = _isAwaiting || BattleConnector.IsStalled;
            Rest(Math.Max(_secondsLeft - Time.UnscaledDelta, isUndecided ? IntervalTime / 2 : 0));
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
