/*
 * Adds shifted copies of a graphic's mesh, first one for the shadow and then a ring of them for
 * the outline, so the outline covers the shadow.
 */
namespace Vexmoor.Client;

public enum OutlineLevel
{
    Level4,
    Level8,
    Level16,
}

/// <summary>A drop shadow, and over it an outline made of copies of the graphic in 4, 8 or 16 directions.</summary>
public sealed class ShadowOutline : Shadow
{
    /// <summary>
    /// The order matters, since a level takes the first 4, 8 or 16 entries: the axes, then the
    /// diagonals, then the steps between. Each has a length of about 1, which keeps the outline
    /// equally wide all round.
    /// </summary>
    private static readonly Vector2[] Directions =
    [
        new(1, 0), new(-1, 0), new(0, 1), new(0, -1),
        new(0.7071f, 0.7071f), new(0.7071f, -0.7071f), new(-0.7071f, 0.7071f), new(-0.7071f, -0.7071f),
        new(0.92388f, 0.38268f), new(0.92388f, -0.38268f), new(-0.92388f, 0.38268f), new(-0.92388f, -0.38268f),
        new(0.38268f, 0.92388f), new(0.38268f, -0.92388f), new(-0.38268f, 0.92388f), new(-0.38268f, -0.92388f),
    ];

    public OutlineLevel Level { get; set => Change(ref field, value); }

    public Color OutlineColor { get; set => Change(ref field, value); } = new(0, 0, 0, 0.5f);

    /// <summary>0 leaves only the shadow.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); }

    protected override void AddBehind(UIMesh mesh, UIMesh original)
    {
        if (Offset != Vector2.Zero)
        {
            AddCopy(mesh, original, Offset, Color);
        }

        // Level8 has the value 1, and 4 << 1 gives 8 directions, so the levels must keep their
        // order.
        for (int i = 0; OutlineWidth > 0 && i < 4 << (int)Level; i++)
        {
            AddCopy(mesh, original, Directions[i] * OutlineWidth, OutlineColor);
        }
    }
}
