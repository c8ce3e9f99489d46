namespace Vexmoor.Client;

/// <summary>The page that asks a newly named player whether to play the tutorial.</summary>
public sealed class HallFirstGuideCheckState : THallState<HallFirstGuideCheckState>
{
    public override bool CanGoBack => false;

    public override void OnEnterState(object? arg) => UIFirstGuideCheckView.FreshView(UIFirstGuideCheckView.ViewType.EnterGuide);

    public override void OnLeaveState() => UIFirstGuideCheckView.CloseView();
}
