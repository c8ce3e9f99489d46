namespace Vexmoor.Simulation;

/// <summary>
/// Where an effect stands. Without an anchor: at <see cref="Pos"/> on the board, <see cref="Height"/> above it, at its own scale.
/// With one, <see cref="Height"/> above the anchor's attach point, and the scale depends on <see cref="ScaleMode"/>:
/// attached (a child of the point, or of the scale node) it is divided by the scale node's scale for Global and by the model's base
/// scale for Model; left standing it is multiplied by the shown scale for Model and by the scale node's for Default.
/// </summary>
public readonly record struct EffectPlacement
{
    public IEntityView? Anchor { get; init; }

    public bool Attached { get; init; }

    public EffectAttachPos AttachPos { get; init; }

    public Vector2d Pos { get; init; }

    public long Height { get; init; }

    public long Scale { get; init; }

    /// <summary>Null leaves the scale as it is, whatever the anchor's.</summary>
    public EffectScaleMode? ScaleMode { get; init; }
}

/// <summary>One end of a line effect: it follows an attach point of the anchor, or without one stays on the ground at a point.</summary>
public readonly record struct LineEnd(IEntityView Anchor, EffectAttachPos AttachPos, Vector2d Pos);
