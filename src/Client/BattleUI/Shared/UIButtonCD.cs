namespace Vexmoor.Client;

/// <summary>
/// Blocks a button, under a shade, until the match has answered its command, and for a moment at least. On a slow line nothing else tells
/// that the press counts, and a second one would be paid again.
/// </summary>
public sealed class UIButtonCD : Component
{
    public Image? Image_CD;
    public float IntervalTime = 0.2f;

    private List<Graphic>? _targets;

    public void Send(IFrameCommand command, Action<CommandExecResult> onResult)
    {
        double usualEnd = Time.Real + IntervalTime;
        Enter();
        UIBattleHelper.SendCommand(command, result =>
        {
            // After a late answer it is a moment until the player sees it. A press from before that is not meant either.
            Leave(Math.Min((float)Math.Abs(usualEnd - Time.Real), IntervalTime));
            onResult(result);
        }, repeatable: false);
    }

    private void Enter()
    {
        if (Image_CD is { } fill && UIBattleHelper.MayOperate)
        {
            SetTouchable(false);
            Tween.KillAll(fill);
            fill.FillAmount = 1;
        }
    }

    private void Leave(float seconds)
    {
        if (Image_CD is { } fill)
        {
            Tween.To(fill, () => fill.FillAmount, amount => fill.FillAmount = amount, 0f, seconds).OnComplete(() => SetTouchable(true));
        }
    }

    private void SetTouchable(bool touchable)
    {
        _targets ??= SceneObject.GetComponentsInChildren<Graphic>().FindAll(graphic => graphic.RaycastTarget);
        _targets.ForEach(graphic => graphic.RaycastTarget = touchable);
    }
}
