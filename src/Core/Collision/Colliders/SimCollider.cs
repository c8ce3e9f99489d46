namespace Vexmoor.Core;

/// <summary>
/// One shape in a <see cref="CollisionManager"/>. Its creator sets flags, camp, masks, transform and shape, then calls <see cref="Ready"/>.
/// After every move the owner calls <see cref="UpdateTransform()"/> and <see cref="SetDirty"/>.
/// </summary>
public sealed partial class SimCollider : LinkNode<SimCollider>, IVersionObject
{
    public bool IsValid;
    public bool IsEnable = true;
    public ColliderFlag Flag;
    public CampCheckType Cct;
    public uint CampMask;
    public uint TargetCampMask;

    /// <summary>The layers that it belongs to for contacts and queries; they must include those of <see cref="CMask"/>.</summary>
    public uint Mask;

    /// <summary>The layers that it belongs to for pushing.</summary>
    public uint CMask;

    /// <summary>The layers that it looks for; they must include those of <see cref="TargetCMask"/>.</summary>
    public uint TargetMask;

    /// <summary>The layers that it pushes against, the board's edge among them.</summary>
    public uint TargetCMask;

    /// <summary>Of two colliders, the one with the lower priority gives way.</summary>
    public int Priority;

    /// <summary>The object that the object queries return.</summary>
    public object? UserData;

    /// <summary>From the owner's position, before its scale and rotation.</summary>
    public Vector2d Offset;

    public CollisionShape? Shape;
    public ISimTransform? Transform;

    /// <summary>Told (this collider, the other, their pair) on enter, stay and exit; not when the other is removed.</summary>
    public Action<SimCollider, SimCollider, CollisionPair>? EventHandler;

    internal CellRange Cells;
    internal uint SearchVersion;
    internal uint SearchVersion2;

    private Vector2d _rotation = Vector2d.Right;

    /// <summary>Changes only when the world releases the collider, in the step after its removal.</summary>
    public uint PoolVersion { get; set; } = 1;

    /// <summary>0 once removed.</summary>
    public uint Id { get; set; }

    /// <summary>It is filed and tested anew in the next step.</summary>
    public bool Dirty { get; set; }

    public AABB2d Aabb => Shape?.Aabb ?? default;

    /// <summary>The shape's centre, offset included.</summary>
    public Vector2d Pos => Shape?.Pos ?? default;

    public long Angle { get; private set; }

    public long Scale { get; private set; } = FixedMath.One;

    internal bool IsStatic => Has(ColliderFlag.Static);

    public void Prepare(uint id)
    {
        Reset();
        Mask = CMask = TargetMask = TargetCMask = CampMask = TargetCampMask = 0;
        SearchVersion = SearchVersion2 = 0;
        IsEnable = false;
        Priority = 0;
        Flag = ColliderFlag.None;
        Cct = CampCheckType.All;
        Offset = Vector2d.Zero;
        Scale = FixedMath.One;
        Angle = 0;
        _rotation = Vector2d.Right;
        CollisionList = null;
        Cells = default;
        Dirty = true;
        Id = id;
        ClearPush();
    }

    /// <summary>Reads <see cref="Cct"/>, so set that first.</summary>
    public void SetCamp(uint camp)
    {
        CampMask = SimColliderExtensions.GetCampMask(camp);
        TargetCampMask = Cct.GetTargetCampMask(CampMask);
    }

    public void Ready()
    {
        IsValid = true;
        UpdateTransform();
    }

    /// <summary>Ends its use. Queries still meet it until the next step.</summary>
    public void Finish()
    {
        Id = 0;
        IsValid = false;
    }

    public void Reset()
    {
        IsValid = false;
        UserData = null;
        EventHandler = null;
        Transform = null;
        ClearShape();
    }

    public void SetDirty() => Dirty = true;

    public void UpdateTransform()
    {
        if (Transform is not null)
        {
            UpdateTransform(
                Transform.Pos,
                Has(ColliderFlag.IgnoreScale) ? FixedMath.One : Transform.Scale,
                Has(ColliderFlag.IgnoreRotation) ? 0 : Transform.Angle);
        }
    }

    public void UpdateTransform(Vector2d pos, long scale, long angle)
    {
        if (Shape is null)
        {
            return;
        }

        Scale = scale;
        if (angle != Angle)
        {
            Angle = angle;
            _rotation = Vector2d.CreateRotation(angle);
        }

        if (Offset.NotZero())
        {
            Vector2d offset = Offset.FixMul(scale);
            pos += Has(ColliderFlag.IgnoreRotation) ? offset : offset.Rotated(_rotation);
        }

        Shape.UpdateTransform(pos, scale, _rotation);
    }

    public bool CanCollision(uint campMask, uint targetCampMask, uint cmask, uint targetCMask) =>
        DealsWith(campMask, targetCampMask) && PushesWith(cmask, targetCMask);

    public bool NeedCheck(SimCollider other) => DealsWith(other.CampMask, other.TargetCampMask) && Meets(other.Mask, other.TargetMask);

    public bool NeedCheck(GridInfo cell) => DealsWith(cell.CampMask, cell.TargetCampMask) && Meets(cell.Mask, cell.TargetMask);

    public bool TestGridOverlap(SimCollider other) => Cells.Overlaps(other.Cells);

    internal bool PushesWith(uint cmask, uint targetCMask) => (CMask & targetCMask) != 0 || (TargetCMask & cmask) != 0;

    private bool DealsWith(uint campMask, uint targetCampMask) => (CampMask & targetCampMask) != 0 && (TargetCampMask & campMask) != 0;

    private bool Meets(uint mask, uint targetMask) => (Mask & targetMask) != 0 || (TargetMask & mask) != 0;

    private bool Has(ColliderFlag flag) => (Flag & flag) != 0;
}
