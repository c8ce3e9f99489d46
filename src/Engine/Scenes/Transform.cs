/*
 * Keeps position, rotation and scale relative to the parent and caches the matrix that leads from
 * there to the world. A changed local value marks the matrix stale here and below, and the next
 * reader rebuilds it, first bringing the ancestors up to date. World properties have no storage of
 * their own: their setters convert the value into the parent's space and store it as a local one.
 */
namespace Vexmoor.Engine;

/// <summary>Where a scene object stands: its local placement and, worked out when asked for, its place in the world.</summary>
public partial class Transform : Component
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _localToWorld;
    /// <summary>
    /// While this is false, it is false for every ancestor too. Invalidate relies on that to stop
    /// early.
    /// </summary>
    private bool _isStale = true;
    private bool _hasChanged = true;

    internal Transform()
    {
    }

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            // Writing an equal value leaves the matrix and HasChanged as they are.
            if (_localPosition == value)
            {
                return;
            }

            _localPosition = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value)
            {
                return;
            }

            _localRotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value)
            {
                return;
            }

            _localScale = value;
            Invalidate();
        }
    }

    public Vector3 LocalEulerAngles
    {
        get => _localRotation.EulerAngles;
        set => LocalRotation = Quaternion.Euler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        // Under an unrotated parent at (10, 0, 0) with scale 2, the world point (14, 0, 0) is
        // stored as (2, 0, 0). The virtual LocalPosition also lets a RectTransform update its
        // anchored position.
        set => LocalPosition = Parent?.InverseTransformPoint(value) ?? value;
    }

    public Quaternion Rotation
    {
        // The parent's turn stands on the left, the reverse of the matrix order in Refresh.
        get => Parent == null ? _localRotation : Parent.Rotation * _localRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Vector3 EulerAngles
    {
        get => Rotation.EulerAngles;
        set => Rotation = Quaternion.Euler(value);
    }

    /// <summary>The product of the own scale and those above.</summary>
    public Vector3 WorldScale => Parent == null ? _localScale : Parent.WorldScale * _localScale;

    public Vector3 Forward => Rotation.Rotate(Vector3.UnitZ);

    public Vector3 Up => Rotation.Rotate(Vector3.UnitY);

    public Vector3 Right => Rotation.Rotate(Vector3.UnitX);

    public ref readonly Matrix4x4 LocalToWorld
    {
        get
        {
            Refresh();
            // The reference points at the cache itself, so a caller who needs the present value
            // later must copy it.
            return ref _localToWorld;
        }
    }

    /// <summary>All zero where a scale of zero leaves no way back.</summary>
    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out Matrix4x4 inverse) ? inverse : default;

    /// <summary>Set by every move, turn, scale or new parent here or above; shared by all readers, who clear it.</summary>
    public bool HasChanged
    {
        get => _hasChanged;
        set
        {
            // Changes above reach only transforms that are up to date.
            Refresh();
            _hasChanged = value;
        }
    }

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 InverseTransformPoint(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    /// <summary>Turns further about the own axes.</summary>
    public void Rotate(Vector3 eulerAngles) => LocalRotation = Quaternion.Normalize(_localRotation * Quaternion.Euler(eulerAngles));

    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Quaternion.AngleAxis(degrees, axis);
        // Half a turn about the y axis through the origin takes (1, 0, 0) to (-1, 0, 0); the next
        // line turns the object by the same amount.
        Position = point + turn.Rotate(Position - point);
        Rotation = Quaternion.Normalize(turn * Rotation);
    }

    public void LookAt(Vector3 point) => Rotation = Quaternion.LookRotation(point - Position);

    public void ResetLocal()
    {
        LocalPosition = Vector3.Zero;
        LocalRotation = Quaternion.Identity;
        LocalScale = Vector3.One;
    }

    internal virtual Transform CreateCopy() => CopyPlacementTo(new Transform());

    private protected T CopyPlacementTo<T>(T copy)
        where T : Transform
    {
        // Writes the fields, because the LocalPosition setter of a RectTransform would work out
        // the anchored position anew from a copy that has no parent yet.
        copy._localPosition = _localPosition;
        copy._localRotation = _localRotation;
        copy._localScale = _localScale;
        return copy;
    }

    private void Invalidate()
    {
        _hasChanged = true;
        // Below a stale transform all are stale already, so moving a parent twice between reads
        // walks its children once.
        if (_isStale)
        {
            return;
        }

        _isStale = true;
        foreach (Transform child in Children)
        {
            child.Invalidate();
        }
    }

    private void Refresh()
    {
        if (!_isStale)
        {
            return;
        }

        var local = Matrix4x4.CreateScale(_localScale);
        if (!_localRotation.IsIdentity)
        {
            local *= Matrix4x4.CreateFromQuaternion(_localRotation);
        }

        // Set after the rotation, so that the position itself is not turned or scaled. With scale
        // 2, half a turn about y and position (5, 0, 0), the point (1, 0, 0) goes to (2, 0, 0),
        // (-2, 0, 0) and then (3, 0, 0).
        local.Translation = _localPosition;
        // Reading the parent's property refreshes it first, and so on up to the root.
        _localToWorld = Parent == null ? local : local * Parent.LocalToWorld;
        _isStale = false;
    }
}
