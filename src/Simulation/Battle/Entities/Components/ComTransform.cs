/*
 * Holds an entity's position, height, angle, pitch and scale, and is reached through Entity.Trans
 * while initialized. A setter stores the value, raises a version counter, calls any listeners at
 * once and schedules a frame update. That update closes the frame: it works out the frame's
 * movement, raises the frame callback, and stops itself after a frame without changes.
 */
namespace Vexmoor.Simulation;

/// <summary>
/// Where an entity stands and faces. The presentation polls the version counters; followers in the rules use the callbacks.
/// </summary>
[ResMeta(typeof(ResMetaTransform))]
public sealed class ComTransform : ComBase
{
    /// <summary>
    /// In millionths of a radian, twice 3_141_592. Angles are wrapped by it before they are stored
    /// or compared.
    /// </summary>
    private const long FullTurn = 6_283_184;
    private static readonly ResMetaTransform DefaultMeta = new();

    public Callbacks<Action<long>> HeightPosChangeDelg;

    /// <summary>Raised with the new position, the change, its kind and its causer.</summary>
    public Callbacks<Action<Vector2d, Vector2d, TransformType, object>> PosChangeDelg;

    public Callbacks<Action<long, object>> AngleChangeDelg;

    /// <summary>Raised once in a frame in which position, angle, pitch or scale changed.</summary>
    public Callbacks<Action> FrameChangeCallback;

    private readonly Action<long, long, Entity> _onScaleChange;
    private BaseAttr _scaleAttr;
    private Vector2d _pos;
    private Vector2d _dir;
    private long _heightPos;
    private long _angle;
    private long _pitchAngle;
    private bool _dirDirty;
    /// <summary>
    /// Set by position, angle, pitch and scale, but not by height, so a change of height alone
    /// raises no frame callback.
    /// </summary>
    private bool _frameChanged;

    public ComTransform() => _onScaleChange = OnScaleChange;

    public ResMetaTransform Meta { get; private set; }

    /// <summary>
    /// Counts height changes too. It wraps from 65535 to 0, so compare for difference, not for
    /// greater.
    /// </summary>
    public ushort PosVersion { get; private set; }

    public byte ScaleVersion { get; private set; }

    public byte DirVersion { get; private set; }

    /// <summary>
    /// Scale takes the top 8 bits, direction the next 8, position the low 16: versions 1, 2 and 3
    /// give 0x01020003.
    /// </summary>
    public uint Version => (uint)ScaleVersion << 24 | (uint)DirVersion << 16 | PosVersion;

    public Vector2d FrameStartPos { get; private set; }

    public Vector2d LastFrameMove { get; private set; }

    public int LastWarpFrame { get; private set; }

    /// <summary>Setting it is a warp.</summary>
    public Vector2d Pos
    {
        get => _pos;
        set => SetPosition(value, TransformType.Warp, null);
    }

    public long HeightPos
    {
        get => _heightPos;
        set
        {
            if (_heightPos == value)
            {
                return;
            }

            _heightPos = value;
            PosVersion++;
            HeightPosChangeDelg.Invoke(value);
            Schedule();
        }
    }

    public long Angle
    {
        get => _angle;
        set => SetAngle(value, null);
    }

    public long PitchAngle
    {
        get => _pitchAngle;
        set => SetPitchAngle(value);
    }

    public Vector2d Direction
    {
        get
        {
            // The vector is worked out only when read after a turn, so several turns in a row cost
            // one calculation.
            if (_dirDirty)
            {
                _dir = Vector2d.CreateRotation(_angle);
            }

            _dirDirty = false;
            return _dir;
        }
    }

    /// <summary>
    /// Rounds down, not towards zero: -0.5 lies in cell -1.
    /// </summary>
    public IntVec2 GridPos => new(FixedMath.FixFloorToInt(_pos.x), FixedMath.FixFloorToInt(_pos.y));

    public Vector2d BodyCenterOffset => new(0, Height / 2);

    public Vector2d BodyCenterPos => _pos + BodyCenterOffset;

    public long LocalHeight => Meta.Height;

    public long Height => FixedMath.FixMul(Meta.Height, Scale);

    public Vector3d Pos3D => new(_pos.x, _pos.y, _heightPos);

    /// <summary>For drawing only: the board's y is the scene's depth, the height its up axis.</summary>
    public System.Numerics.Vector3 ScenePos3D => new(_pos.x / 1e6f, _heightPos / 1e6f, _pos.y / 1e6f);

    /// <summary>
    /// Movement since the last warp or frame start. Walking 2, warping and walking 1 more gives 1.
    /// </summary>
    public Vector2d FrameMove => _pos - FrameStartPos;

    /// <summary>
    /// Cells per second: at 50 ms a frame, a move of 0.2 gives 4.
    /// </summary>
    public Vector2d LastFrameVelocity => LastFrameMove * 1000 / BattleArea.MsPerFrame;

    public long Scale => _scaleAttr.Value;

    public long LocalScale => Meta.Scale;

    public long RelativeScale => FixedMath.FixDiv(Scale, Meta.Scale);

    public Vector2d Scale2D => new(Scale, Scale);

    public static long GetEntityScale(uint resId) => GetComMeta<ResMetaTransform>(resId)?.Scale ?? 0;

    public void SetPosition(Vector2d value, TransformType type, object causer)
    {
        // Stands before the equality test, so a warp to the same place still counts as one and
        // resets the frame's movement.
        if (type == TransformType.Warp)
        {
            LastWarpFrame = BattleArea.CurrentFrame;
            FrameStartPos = value;
        }

        if (value == _pos)
        {
            return;
        }

        Vector2d delta = value - _pos;
        // Stored before the callback, so listeners that read Pos see the new place.
        _pos = value;
        _frameChanged = true;
        PosVersion++;
        PosChangeDelg.Invoke(value, delta, type, causer);
        Schedule();
    }

    public void ChangePosition(Vector2d delta, TransformType type, object causer) => SetPosition(_pos + delta, type, causer);

    public void SetAngle(long angle, object causer)
    {
        angle = FixedMath.Repeat(angle, FullTurn);
        if (angle == _angle)
        {
            return;
        }

        _angle = angle;
        _frameChanged = _dirDirty = true;
        DirVersion++;
        AngleChangeDelg.Invoke(angle, causer);
        Schedule();
    }

    /// <summary>
    /// Not wrapped and without a callback of its own; it shares the version counter with the angle.
    /// </summary>
    public void SetPitchAngle(long value)
    {
        if (value == _pitchAngle)
        {
            return;
        }

        _pitchAngle = value;
        _frameChanged = true;
        DirVersion++;
        Schedule();
    }

    public void SetDirection(Vector2d dir, object causer)
    {
        Vector2d facing = Direction;
        // Turns unless dir already points the facing way. Facing (1, 0), the vector (-2, 0) has
        // cross 0 but dot -2, so it turns; a zero vector gives 0 for both and leaves the angle
        // alone.
        if (Vector2d.Cross(facing, dir) != 0 || Vector2d.Dot(facing, dir) < 0)
        {
            SetAngle(FixedMath.FixAtan2(dir.y, dir.x), causer);
        }
    }

    public override void UpdateFrame()
    {
        if (!_frameChanged)
        {
            // The first frame at rest clears the last movement, so the velocity drops to zero
            // before updates stop.
            LastFrameMove = Vector2d.Zero;
            StopFrameUpdate();
            return;
        }

        // Cleared before the callback, so a change made by a listener counts for the next frame.
        _frameChanged = false;
        // Must be read before FrameStartPos moves up, or it would be zero.
        LastFrameMove = FrameMove;
        FrameStartPos = _pos;
        FrameChangeCallback.Invoke();
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        Entity.Trans = this;
        Meta = resMeta as ResMetaTransform ?? DefaultMeta;
        AngleChangeDelg.Clear();
        FrameChangeCallback.Clear();
        HeightPosChangeDelg.Clear();
        PosChangeDelg.Clear();
        _scaleAttr = Entity.Attr.InitAttrAttr(AttrType.Scale, FixedMath.FixMul(Meta.Scale, createInfo.Scale));
        _scaleAttr.ValueUpdateDelg += _onScaleChange;
        // Written to the fields directly: the starting values raise no callbacks and no versions.
        FrameStartPos = _pos = createInfo.Pos;
        _heightPos = createInfo.HeightPos;
        _angle = FixedMath.Repeat(createInfo.Angle, FullTurn);
        _pitchAngle = 0;
        _dirDirty = true;
        _frameChanged = false;
        PosVersion = DirVersion = ScaleVersion = 0;
        LastFrameMove = Vector2d.Zero;
        LastWarpFrame = BattleArea.CurrentFrame;
    }

    protected override void OnUninitialize()
    {
        PosChangeDelg.Clear();
        AngleChangeDelg.Clear();
        _scaleAttr.ValueUpdateDelg -= _onScaleChange;
        _scaleAttr = null;
        Entity.Trans = null;
    }

    protected override void OnEnable()
    {
        LastFrameMove = Vector2d.Zero;
        // Movement made while disabled is left out of the first frame.
        FrameStartPos = _pos;
        Schedule();
    }

    protected override void OnDisable() => StopFrameUpdate();

    private void Schedule() => StartFrameUpdate(FrameUpdatePriority.Transform);

    private void OnScaleChange(long oldValue, long newValue, Entity causer)
    {
        _frameChanged = true;
        ScaleVersion++;
        Schedule();
    }
}

public sealed class ResMetaTransform
{
    /// <summary>The height of its body at size 1, in cells.</summary>
    [FixedNumber] public long Height;

    /// <summary>Its size, as a factor for model and body.</summary>
    [FixedNumber] public long Scale = FixedMath.One;
}

/// <summary>The kind of a move. Only exactly <see cref="Warp"/> means something to the transform itself.</summary>
[Flags]
public enum TransformType
{
    Warp = 1,
    Move = 2,
    Collision = 4,
    Effect = 8,
    Lock = 16,
    Itpl = 32,
    All = -1,
}
