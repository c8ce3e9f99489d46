namespace Vexmoor.Client;

/// <summary>Blocks a button while a fill runs down over it.</summary>
public sealed class UIButtonCD : Component
{
    public Image? Image_CD;
    public float IntervalTime = 0.2f;

    private List<Graphic>? _targets;

    public void Enter()
    {
        if (Image_CD is not { } fill || BattleStuff.LockPlayer is not { IsCanPresenter: true })
        {
            return;
        }

        _targets ??= SceneObject.GetComponentsInChildren<Graphic>().FindAll(graphic => graphic.RaycastTarget);
        SetTouchable(false);
        fill.FillAmount = 1;
        Tween.KillAll(fill);
        Tween.To(fill, () => fill.FillAmount, amount => fill.FillAmount = amount, 0f, IntervalTime).OnComplete(() => SetTouchable(true));
    }

    private void SetTouchable(bool touchable) => _targets!.ForEach(graphic => graphic.RaycastTarget = touchable);
}
