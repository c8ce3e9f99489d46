namespace Vexmoor.Engine;

/// <summary>One of nine places in a box.</summary>
public enum Alignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>What becomes of a text that is too long for its box.</summary>
public enum TextOverflow
{
    /// <summary>It runs out of the box.</summary>
    Show,

    /// <summary>What does not fit is left out.</summary>
    Truncate,

    /// <summary>It ends in "…".</summary>
    Ellipsis,

    /// <summary>It shrinks down to 85%, and beyond that ends in "…".</summary>
    Shrink,
}

/// <summary>Everything but the characters and the box that decides how a text is laid out.</summary>
public readonly record struct TextSettings(float Size, FontWeight Weight = FontWeight.Medium)
{
    /// <summary>From one baseline to the next, as a multiple of the size.</summary>
    public float LineSpacing { get; init; } = 1.25f;

    public bool Italic { get; init; }

    public bool RichText { get; init; } = true;

    public bool Wrap { get; init; }

    /// <summary>For a text that is being typed: each line is filled, so that no word jumps back and forth at its end.</summary>
    public bool FillsLines { get; init; }

    public Alignment Align { get; init; }

    public TextOverflow Overflow { get; init; }
}

public static class AlignmentExtensions
{
    /// <summary>The place as parts of the box's width and height, from its upper left corner.</summary>
    public static Vector2 Fraction(this Alignment alignment) => new((int)alignment % 3 * 0.5f, (int)alignment / 3 * 0.5f);
}
