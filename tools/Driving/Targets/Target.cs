namespace Vexmoor.Driving;

/// <summary>Where a finger would go down, or what keeps it from doing so: "is covered by …".</summary>
internal readonly record struct Touch(Vector2 Point, string? Obstacle = null)
{
    public bool IsPossible => Obstacle == null;

    public static Touch Refused(string obstacle) => new(default, obstacle);
}

/// <summary>Something on the screen that the driver can aim at.</summary>
internal abstract class Target(Transform? node)
{
    /// <summary>None for a bare point.</summary>
    public Transform? Node => node;

    /// <summary>The control that it is or is part of.</summary>
    public Transform? Control => Shown.ControlOf(node);

    public abstract Vector2 Middle { get; }

    public virtual bool IsInView => Shown.ScreenArea.Contains(Middle);

    public virtual bool IsCovered => false;

    public static Target Of(Transform node) =>
        node is RectTransform rect && Canvas.RootOf(rect) != null ? new WidgetTarget(rect) : new SceneTarget(node);

    public abstract Touch Aim();
}

internal sealed class PointTarget(Vector2 point) : Target(null)
{
    public override Vector2 Middle => point;

    public override Touch Aim() => new(point, IsInView ? null : "is off screen");
}
