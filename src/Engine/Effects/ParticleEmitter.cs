namespace Vexmoor.Engine;

/// <summary>
/// A simple stream or burst of particles that a template describes itself, drawn like the layers of an effect.
/// It throws them along the y axis of its transform.
/// </summary>
public sealed class ParticleEmitter : ParticleSystem
{
    private const int CurveSteps = 16;

    private ParticleEffect? _recipe;

    [Names(EffectAtlas.PictureNames)]
    public string Picture { get; set => Change(ref field, value); } = "soft";

    /// <summary>The seconds of one round.</summary>
    public float Length { get; set => Change(ref field, value); } = 1;

    public bool Loops { get; set => Change(ref field, value); } = true;

    /// <summary>The particles of one round.</summary>
    public int Count { get; set => Change(ref field, value); } = 10;

    /// <summary>All are born at the start of the round in place of one after the other.</summary>
    public bool IsBurst { get; set => Change(ref field, value); }

    public float Delay { get; set => Change(ref field, value); }
    public float Lifetime { get; set => Change(ref field, value); } = 1;
    public float StartSpeed { get; set => Change(ref field, value); } = 1;
    public float StartSize { get; set => Change(ref field, value); } = 0.3f;

    /// <summary>Degrees round the y axis into which they fly; 180 is everywhere.</summary>
    public float Cone { get; set => Change(ref field, value); } = 25;

    public float Gravity { get; set => Change(ref field, value); }

    /// <summary>The box in which they are born.</summary>
    public Vector3 Box { get; set => Change(ref field, value); }

    /// <summary>They go along with the object in place of staying where they were born.</summary>
    public bool FollowsObject { get; set => Change(ref field, value); }

    /// <summary>0 covers, 1 adds light.</summary>
    public float Glow { get; set => Change(ref field, value); }

    public AnimationCurve? SizeOverLifetime { get; set => Change(ref field, value); }

    public Color StartColor { get; set; } = Color.White;

    public Gradient? ColorOverLifetime { get; set => Change(ref field, value); }

    /// <summary>With it, each particle's colour lies by chance between the two gradients.</summary>
    public Gradient? OtherColorOverLifetime { get; set => Change(ref field, value); }

    /// <summary>They are born at its vertices in place of in the box.</summary>
    public Mesh? ShapeMesh { get; set => Change(ref field, value); }

    /// <summary>They are drawn as this mesh in place of the picture.</summary>
    public Mesh? Mesh { get; set => Change(ref field, value); }

    public override float StartDelay => Delay;

    private protected override ParticleEffect Recipe => _recipe ??= Build();

    private protected override void Observe(bool isFirst)
    {
        State.Tint = StartColor;
        State.Axes = new EffectAxes(Transform.Right, Transform.Up, Transform.Forward);
        State.PathOf(new EffectPlace(EffectNode.Point)).Add(State.Age, Transform.Position, State.Effect.Memory);
    }

    private static ColorKey[] KeysOf(Gradient? gradient) =>
        Array.ConvertAll(gradient?.Keys ?? [], key => new ColorKey(key.Time, key.Color));

    private void Change<T>(ref T setting, T value)
    {
        _recipe = EqualityComparer<T>.Default.Equals(setting, value) ? _recipe : null;
        setting = value;
    }

    private ParticleEffect Build()
    {
        float length = Math.Max(Length, 0.01f);
        var emission = new Emission
        {
            Count = Math.Max(Count, 1),
            Start = Delay,
            During = IsBurst ? 0 : length,
            Life = Math.Max(Lifetime, 0.01f),
            On = new EffectPlace(EffectNode.Point),
            Follows = FollowsObject,
            Shape = ShapeMesh is null ? BirthShape.Box : BirthShape.Points,
            Measures = Box,
        };
        var flight = new Flight { Direction = Vector3.UnitY, Speed = StartSpeed, Cone = Cone, Gravity = Gravity };
        IEnumerable<Vector2> sizes = Enumerable.Range(0, CurveSteps + 1).Select(step => (float)step / CurveSteps)
            .Select(when => new Vector2(when, StartSize * (SizeOverLifetime?.Evaluate(when) ?? 1)));
        var layer = new EffectLayer(Mesh is null ? LayerKind.Picture : LayerKind.Mesh, emission, flight,
            new ParticleLook { Glow = Glow, Near = 0 })
        {
            Pictures = [EffectAtlas.Shared.CellOf(Picture)],
            Size = new LifeKeys([.. sizes]),
            Colors = KeysOf(ColorOverLifetime),
            OtherColors = KeysOf(OtherColorOverLifetime),
            Points = ShapeMesh?.GetPositions() ?? [],
            Mesh = Mesh,
        };
        return new ParticleEffect(new EffectTiming(length, FadeOut: 0, Loops), EffectNode.Point, [layer]);
    }
}
