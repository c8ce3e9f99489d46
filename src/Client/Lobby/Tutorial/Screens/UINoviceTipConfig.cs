using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

public enum GuideWindow
{
    Welcome,
    TextTip,

    /// <summary>Asks for an action: a hand shows it, and nothing says to touch the screen.</summary>
    Presenter,
}

public sealed class GuideTipViewData
{
    public GuideWindow GuideWindowType;
    public TipShape TargetShape = TipShape.None;
    public RectTransform? Target;

    [Names("text key")]
    public string localContentKey = "";

    /// <summary>Moves the text window from its place beside the target.</summary>
    public Vector3 WindowOffsetPos;

    /// <summary>A weak tip gives way to one of a higher rank.</summary>
    public int Rank;

    /// <summary>Where a drag from the target is to end; none for a tap.</summary>
    public BaseFollow? DragTo;
}

/// <summary>One tip of a lesson. With a follow, its own rectangle is kept over the tip's target while it is shown.</summary>
[NeedsRect]
public sealed class UINoviceTipConfig : Component
{
    public GuideTipViewData NoviceData = new();
    public BaseFollow? Follow;

    /// <summary>All that the tip points at is on the screen.</summary>
    public bool CanPoint => IsInSight(Follow) && IsInSight(NoviceData.DragTo);

    protected override void OnEnable()
    {
        if (Follow != null && GuideManager.HasInstance)
        {
            Follow.FollowObj ??= SceneObject;
            NoviceData.Target ??= Follow.FollowObj.RectTransform;
            Follow.Start();
        }
    }

    protected override void OnDisable() => Follow?.Cancel();

    private static bool IsInSight(BaseFollow? follow) => follow == null || follow.FindTarget() is { SceneObject.ActiveInHierarchy: true };
}
