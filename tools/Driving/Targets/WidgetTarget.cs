namespace Vexmoor.Driving;

/// <summary>A rectangle of a canvas.</summary>
internal sealed class WidgetTarget(RectTransform rect) : Target(rect)
{
    // Shares of width and height at which a finger is tried, the middle first.
    private static readonly float[] Shares = [0.5f, 0.25f, 0.75f, 0.04f, 0.96f];

    public override Vector2 Middle => (Shown.VisibleAreaOf(rect) ?? Shown.AreaOf(rect)).Center;

    public override bool IsInView => Shown.VisibleAreaOf(rect) != null;

    public override bool IsCovered => Cover != null;

    /// <summary>What lies over its middle and is no part of it or of its control.</summary>
    public RectTransform? Cover => UIRaycast.First(Middle) is { } hit && Covers(hit) ? hit : null;

    public bool IsSwitchedOff => Control?.GetComponent<Selectable>() switch
    {
        Button { IsBusy: true } => true,
        // That component takes the clicks of a button that is switched off for its sake.
        { Enabled: true, IsInteractable: false } control => control.GetComponent<ButtonClickScale>() == null,
        _ => false,
    };

    public override Touch Aim()
    {
        if (!Shown.Upwards(rect).All(Shown.IsOn))
        {
            return Touch.Refused("is hidden");
        }

        if (Shown.VisibleAreaOf(rect) is not { } area)
        {
            return Touch.Refused(rect.GetComponentInParent<ScrollView>() != null ? "is scrolled out of view" : "is off screen");
        }

        foreach (Vector2 point in Shares.SelectMany(y => Shares.Select(x => area.Min + area.Size * new Vector2(x, y))))
        {
            if (UIRaycast.First(point) is { } hit && Takes(hit))
            {
                return new Touch(point, IsSwitchedOff || !EventSystem.Enabled ? "is switched off" : null);
            }
        }

        return Touch.Refused(Cover is { } cover ? $"is covered by {Shown.PathOf(cover)}" : "takes no taps");
    }

    /// <summary>A quick <see cref="Aim"/> at few points, for a look at all controls of a screen. None where it can't be touched.</summary>
    public Vector2? Glance()
    {
        if (IsSwitchedOff || Shown.VisibleAreaOf(rect) is not { } area)
        {
            return null;
        }

        foreach (float share in (ReadOnlySpan<float>)[0.5f, 0.04f, 0.75f])
        {
            Vector2 point = area.Min + area.Size * share;
            if (UIRaycast.First(point) is not { } hit || Shown.WindowOf(hit) != Shown.WindowOf(rect))
            {
                return null;
            }

            if (Takes(hit))
            {
                return point;
            }
        }

        return null;
    }

    private bool Covers(RectTransform hit) =>
        !hit.IsChildOf(rect) && (Control == null || Shown.ControlOf(hit) != Control) && Shown.IsDrawnOver(hit, rect);

    /// <summary>What is no control itself stands for the control inside it, or for the one of its window that it lies on.</summary>
    private bool Takes(RectTransform hit)
    {
        if (Shown.ControlOf(hit) is not { } taker)
        {
            return hit.IsChildOf(rect) && rect.GetComponent<ScrollView>() != null;
        }

        if (taker == Control || Shown.IsControl(rect))
        {
            return taker == Control;
        }

        return taker.IsChildOf(rect) || (Control == null && !Covers(hit) && Shown.WindowOf(hit) == Shown.WindowOf(rect));
    }
}
