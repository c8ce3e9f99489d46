namespace Vexmoor.Workbench;

/// <summary>Widgets that stress the interface, the effect browser, homing bullets and a move along a bent path.</summary>
public sealed class DeveloperWidgetsScene : GalleryScene
{
    protected internal override bool IsSampleSheet => true;

    protected internal override void Open()
    {
        UIMoveAnimationExtend mover =
            Assets.Load<Template>("Developer/Widgets")!.Instantiate().GetComponentInChildren<UIMoveAnimationExtend>()!;
        Tween.To(mover, () => 0f, progress => mover.Progress = progress, 1f, seconds: 1.5f).SetLoops(-1);
    }
}
