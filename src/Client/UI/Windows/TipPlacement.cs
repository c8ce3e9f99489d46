namespace Vexmoor.Client;

public enum eTipsPos
{
    Auto = -1,
    Above,
    Below,
    Left,
    Right,
}

/// <summary>Where a popup tip stands beside a screen element. Positions are those of the UI, whose origin is the screen's middle.</summary>
public static class TipPlacement
{
    private const float Margin = 8;

    /// <summary>The side and its point on the target's edge; for <see cref="eTipsPos.Auto"/> the one nearest to the middle.</summary>
    public static (eTipsPos Side, Vector2 Point) Choose(RectTransform target, eTipsPos wanted)
    {
        if (wanted != eTipsPos.Auto)
        {
            return (wanted, PointOf(target, wanted));
        }

        Vector3 at = target.Position;
        eTipsPos across = at.X > 0 ? eTipsPos.Left : eTipsPos.Right;
        eTipsPos upright = at.Y > 0 ? eTipsPos.Below : eTipsPos.Above;
        bool goesAcross = at.X != 0 && (at.Y == 0 || PointOf(target, across).Length() <= PointOf(target, upright).Length());
        return Choose(target, goesAcross ? across : upright);
    }

    public static Vector2 Direction(eTipsPos side) => side switch
    {
        eTipsPos.Above => Vector2.UnitY,
        eTipsPos.Below => -Vector2.UnitY,
        eTipsPos.Left => -Vector2.UnitX,
        _ => Vector2.UnitX,
    };

    /// <summary>Shifts an unscaled tip until all of it is seen, and answers by how much.</summary>
    public static Vector2 KeepOnScreen(RectTransform tip)
    {
        Vector2 reach = UIScreen.Size / 2 - new Vector2(Margin);
        Vector2 min = tip.Position.XY + tip.Rect.Min;
        Vector2 shift = Vector2.Max(Vector2.Min(min, reach - tip.Rect.Size), -reach) - min;
        tip.Position += shift.WithZ(0);
        return shift;
    }

    private static Vector2 PointOf(RectTransform target, eTipsPos side)
    {
        Vector2 share = side switch
        {
            eTipsPos.Left => new Vector2(0, 1),
            eTipsPos.Right => new Vector2(1, 1),
            eTipsPos.Below => new Vector2(0.5f, 0),
            _ => new Vector2(0.5f, 1),
        };
        return target.TransformPoint((target.Rect.Min + share * target.Rect.Size).WithZ(0)).XY;
    }
}
