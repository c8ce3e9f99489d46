namespace Vexmoor.Client;

/// <summary>The areas that panels compete for. The screen is laid out mirrored: the "left" area is that of the players' list.</summary>
public static class BattleSwitchConfig
{
    public const string LeftTipArea = "LeftTipArea";
    public const string RightTipArea = "RightTipArea";
    public const string CenterArea = "CenterArea";
    public const string RightBottomTipArea = "RightBottomTipArea";
}

/// <summary>A panel as <see cref="UISwitchViewControl"/> knows it.</summary>
public sealed class SwitchViewData
{
    public required string GroupId { get; init; }

    public required SceneObject Obj { get; init; }

    /// <summary>Counts as shown from the start, and comes back whenever its area is freed.</summary>
    public bool IsDefault { get; init; }

    /// <summary>A default view that a full-screen one leaves in view, or brings back in place of what it closes.</summary>
    public bool StaysBesideFullScreen { get; init; }

    /// <summary>Closes every other view, and keeps the defaults away while it is shown, but for those that stay beside it.</summary>
    public bool IsFullScreen { get; init; }

    /// <summary>Leaves the other views of its area open.</summary>
    public bool IsOverly { get; init; }

    public Action<object?>? OpenCallback { get; init; }

    public Action? CloseCallback { get; init; }
}
