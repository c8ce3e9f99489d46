namespace Vexmoor.Client;

public enum TipShape
{
    None = -1,
    Box,
    Circular,
}

/// <summary>A question that points at a control, and what its answers do.</summary>
public sealed class SecondaryPopupViewData
{
    /// <summary>The preference that remembers "never ask again"; without one the player is always asked.</summary>
    public string Key = "";
    public SceneObject? Target;
    public Vector2 ShapeSize = new(100);
    public TipShape TargetShape;
    public Vector3 TargetOffsetPos;

    [Names("text key")]
    public string localContentKey = "";

    /// <summary>The verb on the button that confirms.</summary>
    [Names("text key")]
    public string ConfirmKey = "Common_Yes";

    /// <summary>From the target to the middle of the window.</summary>
    public Vector3 WindowOffsetPos;

    [Runtime]
    public Action? ConfirmCallback { get; set; }

    [Runtime]
    public Action? CancelCallback { get; set; }
}

/// <summary>Lets a template give its control the question that guards it.</summary>
public sealed class UIGuideTipConfig : Component
{
    public SecondaryPopupViewData GuideData = new();
}
