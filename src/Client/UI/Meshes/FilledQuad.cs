namespace Vexmoor.Client;

/// <summary>A partly shown unit quad with the material of its renderer. Amount and angle may simply be written or animated.</summary>
public sealed class FilledQuad : BuiltMesh
{
    public FillDirection FillDirection = FillDirection.Radial360;
    public float FillAmount = 1;

    /// <summary>Degrees from +x, counter-clockwise.</summary>
    public float StartAngle;

    public bool Invert;

    private (float Amount, float Angle) _built;

    protected override bool IsOutdated => _built != (FillAmount, StartAngle);

    protected override Bounds? FixedBounds => new Bounds(Vector3.Zero, new Vector3(1, 1, 0));

    protected override void Build()
    {
        _built = (FillAmount, StartAngle);
        new UnitFill(FillDirection, FillAmount, Invert, StartAngle).Write(Vertices, Indices);
    }
}
