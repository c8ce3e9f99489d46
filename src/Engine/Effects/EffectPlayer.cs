namespace Vexmoor.Engine;

/// <summary>
/// Plays one of the game's effects. Below a figure it sits at the node that the effect names; elsewhere its own object is that node.
/// The scale of its object scales it, so it can stand in a panel too.
/// </summary>
public sealed class EffectPlayer : ParticleSystem
{
    public EffectSide Side;

    /// <summary>Chooses the colour of layers that show a thing's quality, from 0.</summary>
    public int Quality;

    public float Size = 1;

    /// <summary>Multiplies all its colours; the alpha fades it.</summary>
    public Color Tint = Color.White;

    /// <summary>The height of the ground below a shot.</summary>
    public float GroundHeight;

    private readonly FigureNodes _source = new();
    private readonly FigureNodes _target = new();
    private Vector3 _start;

    /// <summary>Setting another one starts it.</summary>
    public ParticleEffect? Effect
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            field = value;
            Clear(withChildren: false);
            if (PlayOnEnable)
            {
                Play(withChildren: false);
            }
        }
    }

    /// <summary>The figure that plays it, or an object above or below that figure. Without one, the figure that it hangs below.</summary>
    [Runtime]
    public Transform? Source { get; set; }

    /// <summary>The other end: a figure, an object above or below one, or any object. The effect is turned towards it.</summary>
    [Runtime]
    public Transform? Target { get; set; }

    /// <summary>
    /// The other end while there is no <see cref="Target"/>. Like source and target it is forgotten when the object is disabled.
    /// </summary>
    [Runtime]
    public Vector3? TargetPoint { get; set; }

    /// <summary>The ground, in the world's x and z, beyond which its particles fade away. Forgotten when the object is disabled.</summary>
    [Runtime]
    public Rect? Field { get => State.Field; set => State.Field = value; }

    private protected override ParticleEffect? Recipe => Effect.IfAlive();

    /// <summary>Makes an object that plays the effect once and then destroys itself; none, logged once, for an unknown name.</summary>
    public static EffectPlayer? Spawn(string name, Transform? parent, Vector3 localPosition = default)
    {
        if (Assets.Load<ParticleEffect>(name) is not { } effect)
        {
            return null;
        }

        EffectPlayer player =
            new SceneObject(name, parent) { Layer = parent?.SceneObject.Layer ?? Layers.Default }.AddComponent<EffectPlayer>();
        player.Transform.LocalPosition = localPosition;
        player.Effect = effect;
        player.Finished += player.SceneObject.Destroy;
        return player;
    }

    public override void Prepare()
    {
        EffectMaterials.Compile();
        _ = EffectAtlas.Shared.Texture;
        foreach (EffectLayer layer in Recipe?.Layers ?? [])
        {
            layer.Mesh.IfAlive()?.Prepare();
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Source = null;
        Target = null;
        TargetPoint = null;
        Field = null;
    }

    private protected override void Observe(bool isFirst)
    {
        (ParticleEffect? effect, Vector3 position) = (State.Effect, Transform.Position);
        State.Side = Side;
        State.Quality = Quality;
        State.Size = Size;
        State.Tint = Tint;
        _start = isFirst ? position : _start;
        bool isShot = effect.Anchor == EffectNode.Shot;
        _source.Bind(effect.Anchor >= EffectNode.Point ? null : Source.IfAlive() ?? Transform, searchBelow: Source is not null, isFirst);
        _target.Bind(Target.IfAlive(), searchBelow: true, isFirst);

        Vector3 up = isShot ? Vector3.UnitY : (_source.Figure ?? Transform).Up;
        _source.Stand(Source.IfAlive()?.Position ?? position, Source is null ? effect.Anchor : EffectNode.Foot, up * State.Unit);
        State.Floor = isShot ? GroundHeight : Vector3.Dot(_source.PlaceOf(EffectNode.Foot), up);
        Vector3? goal = Target.IfAlive()?.Position ?? TargetPoint;
        if (goal is { } point)
        {
            _target.Stand(point, effect.TargetAnchor, up * State.Unit);
        }

        if (isFirst || isShot || (goal is not null && effect.Timing.Follows))
        {
            Vector3 towards = isShot
                ? position - _start
                : goal is null ? default : _target.PlaceOf(EffectNode.Foot) - _source.PlaceOf(EffectNode.Foot);
            State.Axes = EffectAxes.Along(towards, up) ?? EffectAxes.Along(-_source.Figure?.Forward ?? Transform.Forward, up)
                ?? EffectAxes.World;
        }

        if (isFirst && goal is null)
        {
            _target.Stand(_source.PlaceOf(EffectNode.Foot) + (State.Axes.Ahead * State.Unit), EffectNode.Foot, up * State.Unit);
        }

        foreach (EffectPlace place in effect.Places)
        {
            State.PathOf(place).Add(State.Age, PlaceOf(place, position), effect.Memory);
        }
    }

    private Vector3 PlaceOf(EffectPlace place, Vector3 own) => place switch
    {
        { IsOnTarget: true } => _target.PlaceOf(place.Node),
        { Node: EffectNode.Point or EffectNode.Shot } => own,
        { Node: EffectNode.Shadow } => own - (State.Axes.Up * State.HeightOf(own)),
        { Node: EffectNode.Start } => _start,
        _ => _source.PlaceOf(place.Node),
    };
}
