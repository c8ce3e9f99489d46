namespace Vexmoor.Engine;

/// <summary>How a control lies among the windows.</summary>
internal enum Reach
{
    /// <summary>Nothing lies over it, or only something small, such as a toast.</summary>
    Free,

    /// <summary>Only a sheet without controls lies over it, which goes by itself.</summary>
    Locked,

    /// <summary>A window with controls is in front of it, or it is not shown, or not yet.</summary>
    Covered,
}

/// <summary>What a key has opened in this very frame is neither seen nor laid out, so no further key of that frame reaches it.</summary>
internal static class ControlReach
{
    private static readonly List<SceneObject> _hits = [];

    public static bool IsClickable(Selectable control) =>
        control.IsStarted && UIRaycast.First(MiddleOf(control))?.IsChildOf(control.Transform) == true;

    public static Reach Of(Selectable control)
    {
        if (!control.IsStarted)
        {
            return Reach.Covered;
        }

        RectTransform? openList = (control as Dropdown)?.OpenList;
        UIRaycast.All(MiddleOf(control), _hits);
        Reach reach = Reach.Free;
        foreach (SceneObject hit in _hits)
        {
            // An open list lies over everything, also over a popup that has come in front of its window.
            if (openList is not null && hit.Transform.IsChildOf(openList))
            {
                continue;
            }

            if (hit.Transform.IsChildOf(control.Transform))
            {
                return reach;
            }

            if (UIScreen.IsFilledBy(hit.RectTransform))
            {
                if (HasControls(Canvas.RootOf(hit.Transform)))
                {
                    return Reach.Covered;
                }

                reach = Reach.Locked;
            }
        }

        return Reach.Covered;
    }

    private static bool HasControls(Canvas? window)
    {
        for (int i = Selectable.All.Count - 1; i >= 0; i--)
        {
            if (Selectable.All[i].TakesKeyboard && Canvas.RootOf(Selectable.All[i].Transform) == window)
            {
                return true;
            }
        }

        return false;
    }

    private static Vector2 MiddleOf(Selectable control) => control.RectTransform.LocalToScreen(control.RectTransform.Rect.Center);
}
