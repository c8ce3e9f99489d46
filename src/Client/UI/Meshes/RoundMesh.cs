namespace Vexmoor.Client;

/// <summary>Where the texture's top lies: outwards, inwards, or with its sides there.</summary>
public enum UvDir
{
    Up,
    Down,
    Left,
    Right,
}

/// <summary>A part of the unit circle in the x-y plane, centred on +x. Its angle may simply be written or animated.</summary>
public abstract class RoundMesh : BuiltMesh, ILateUpdate
{
    private const int MostSegments = 3600;

    /// <summary>In degrees.</summary>
    public float Angle = 90;

    /// <summary>The largest angle of one segment; without a positive one there is a single segment.</summary>
    public float AngleStep = 10;

    public UvDir Dir;
    public Gradient Color = new();

    private float _builtAngle;

    protected override bool IsOutdated => Angle != _builtAngle;

    public void LateUpdate() => Refresh();

    protected sealed override void Build()
    {
        _builtAngle = Angle;
        BuildSegments(AngleStep > 0 ? Math.Clamp((int)MathF.Ceiling(Angle / AngleStep), 1, MostSegments) : 1);
    }

    protected abstract void BuildSegments(int count);

    /// <summary>In radians.</summary>
    protected float AngleOfRay(int ray, int segments) => (Angle / segments * ray - Angle / 2) * Mathf.Deg2Rad;

    protected Vector2 UvAt(float around, float outwards) => Dir switch
    {
        UvDir.Up => new Vector2(around, outwards),
        UvDir.Down => new Vector2(around, 1 - outwards),
        UvDir.Left => new Vector2(1 - outwards, around),
        _ => new Vector2(outwards, around),
    };
}
