using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

public partial class Transform
{
    private readonly List<Transform> _children = [];

    public Transform? Parent { get; private set; }

    public Transform Root => Parent?.Root ?? this;

    /// <summary>Not to be walked while children come or go; walk <see cref="GetChild"/> by falling index then.</summary>
    public ReadOnlySpan<Transform> Children => CollectionsMarshal.AsSpan(_children);

    public int ChildCount => _children.Count;

    /// <summary>The place among the parent's children, which decides drawing and layout. Limited to their number.</summary>
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null || Math.Clamp(value, 0, Parent.ChildCount - 1) == SiblingIndex)
            {
                return;
            }

            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent.ChildCount), this);
            Parent.SceneObject.Notify(Hook.ChildrenChanged);
        }
    }

    public Transform GetChild(int index) => _children[index];

    /// <summary>Reserves capacity, so that adding that many children later allocates nothing.</summary>
    public void ReserveChildren(int count) => _children.EnsureCapacity(count);

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>Also true for the transform itself.</summary>
    public bool IsChildOf(Transform other) => this == other || Parent?.IsChildOf(other) == true;

    /// <summary>The child at the end of an "a/b" path, active or not.</summary>
    public Transform? Find(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> name = slash < 0 ? path : path[..slash];
        foreach (Transform child in _children)
        {
            if (name.SequenceEqual(child.Name) && (slash < 0 ? child : child.Find(path[(slash + 1)..])) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The first object of that name anywhere below, depth first, active or not.</summary>
    public Transform? FindDescendant(string name)
    {
        foreach (Transform child in _children)
        {
            if ((child.Name == name ? child : child.FindDescendant(name)) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>
    /// Becomes the last child of <paramref name="parent"/>, or a root without one (a destroyed parent counts as none).
    /// Keeps the local values unless told to keep the place in the world.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorld = false)
    {
        parent = parent.IfAlive();
        Scene? scene = SceneObject.Scene;
        if (SceneObject.IsDestroying || (parent == Parent && (parent != null || scene != null)))
        {
            return;
        }

        if (parent?.IsChildOf(this) == true)
        {
            throw new ArgumentException($"'{Name}' cannot become a child of '{parent.Name}', which stands below it.", nameof(parent));
        }

        bool restores = keepWorld && parent != Parent;
        (Vector3 position, Quaternion rotation, Vector3 scale) = restores ? (Position, Rotation, WorldScale) : default;
        Unlink();
        Link(parent);
        SceneObject.SetRootOf(parent == null ? scene ?? Scene.Active : null);
        if (restores)
        {
            PlaceInWorld(position, rotation, scale);
        }

        NotifyParentChanged();
        SceneObject.RefreshActive();
        parent?.SceneObject.Notify(Hook.ChildrenChanged);
    }

    internal void Link(Transform? parent)
    {
        Parent = parent;
        parent?._children.Add(this);
        Invalidate();
        FollowParent();
    }

    internal void Unlink()
    {
        if (Parent is not { } parent)
        {
            return;
        }

        Parent = null;
        parent._children.Remove(this);
        parent.SceneObject.Notify(Hook.ChildrenChanged);
    }

    /// <summary>The parent or its rectangle changed.</summary>
    internal virtual void FollowParent()
    {
    }

    private void PlaceInWorld(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        static float Divide(float own, float above) => above == 0f ? own : own / above;

        Vector3 above = Parent?.WorldScale ?? Vector3.One;
        Position = position;
        Rotation = rotation;
        LocalScale = new Vector3(Divide(scale.X, above.X), Divide(scale.Y, above.Y), Divide(scale.Z, above.Z));
    }

    private void NotifyParentChanged()
    {
        SceneObject.Notify(Hook.ParentChanged);
        for (int i = 0; i < _children.Count; i++)
        {
            _children[i].NotifyParentChanged();
        }
    }
}
