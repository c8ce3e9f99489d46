namespace Vexmoor.Engine;

/// <summary>A named node of the scene that carries a transform and components.</summary>
public sealed partial class SceneObject : EngineObject
{
    // Hooks are collected before any runs. A hook that switches other objects appends a range of its own to this list.
    private static readonly List<Component> Collected = [];

    private readonly List<Component> _components = [];
    private Scene? _rootOf;

    /// <summary>An empty active object under <paramref name="parent"/>, on its layer, or at the root of the active scene.</summary>
    public SceneObject(string name, Transform? parent = null)
        : this(new Transform(), name) => Enter(parent);

    /// <summary>An object outside every scene. No hook runs in it or below it until it enters one.</summary>
    internal SceneObject(Transform transform, string name, bool activeSelf = true)
    {
        Name = name;
        ActiveSelf = activeSelf;
        Transform = transform;
        transform.SceneObject = this;
    }

    public Transform Transform { get; }

    /// <summary>The transform of an object that is a rectangle.</summary>
    public RectTransform RectTransform => (RectTransform)Transform;

    public int Layer { get; set; }

    public bool ActiveSelf { get; private set; }

    /// <summary>True when the object and all above it are active and stand in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>None for the prototype of a template.</summary>
    public Scene? Scene => Transform.Root.SceneObject._rootOf;

    /// <summary>Like the constructor, with a rectangle as the transform.</summary>
    public static SceneObject CreateRect(string name, Transform? parent = null)
    {
        var created = new SceneObject(new RectTransform(), name);
        created.Enter(parent);
        return created;
    }

    /// <summary>The first active object of any scene with that name, or at the end of that "a/b" path.</summary>
    public static SceneObject? Find(string path)
    {
        foreach (Scene scene in Scene.Loaded)
        {
            foreach (SceneObject root in scene.Roots)
            {
                if (root.FindActive(path) is { } found)
                {
                    return found;
                }
            }
        }
        return null;
    }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || !IsAlive)
        {
            return;
        }

        ActiveSelf = active;
        RefreshActive();
        Transform.Parent?.SceneObject.Notify(Component.Hook.ChildrenChanged);
    }

    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        foreach (Transform child in Transform.Children)
        {
            child.SceneObject.SetLayerRecursively(layer);
        }
    }

    /// <summary>Makes the object a root of the scene, keeping its place in the world.</summary>
    public void MoveToScene(Scene scene)
    {
        if (Transform.Parent != null)
        {
            Transform.SetParent(null, keepWorld: true);
        }

        SetRootOf(scene);
        RefreshActive();
    }

    /// <summary>
    /// A copy of the whole subtree, named "…(Clone)", with references inside it pointing into the copy.
    /// The hooks of an active copy run before it gets its parent, under which it keeps its local values.
    /// </summary>
    public SceneObject Clone(Transform? parent = null)
    {
        SceneObject copy = Cloner.Copy(this);
        copy.Name += "(Clone)";
        copy.MoveToScene(Scene.Active);
        if (parent != null)
        {
            copy.Transform.SetParent(parent);
        }

        return copy;
    }

    public SceneObject Clone(Vector3 worldPosition, Quaternion worldRotation, Transform? parent = null)
    {
        SceneObject copy = Clone(parent);
        copy.Transform.Position = worldPosition;
        copy.Transform.Rotation = worldRotation;
        return copy;
    }

    internal void SetRootOf(Scene? scene)
    {
        _rootOf?.RootList.Remove(this);
        _rootOf = scene;
        scene?.RootList.Add(this);
    }

    internal void RefreshActive() => RefreshActive([Transform]);

    internal static void RefreshActive(ReadOnlySpan<Transform> trees)
    {
        int start = Collected.Count;
        foreach (Transform tree in trees)
        {
            tree.SceneObject.Collect(tree.Parent?.SceneObject.ActiveInHierarchy ?? tree.SceneObject._rootOf != null);
        }

        int end = Collected.Count;
        for (int i = start; i < end; i++)
        {
            Collected[i].Reconcile();
        }

        Collected.RemoveRange(start, end - start);
    }

    internal void Notify(Component.Hook hook)
    {
        for (int i = 0; i < _components.Count; i++)
        {
            if (_components[i] is { IsCreated: true, IsDestroying: false } component)
            {
                component.Run(hook);
            }
        }
    }

    protected override void Release()
    {
        int start = Collected.Count;
        Collected.AddRange(_components);
        int end = Collected.Count;
        for (int i = start; i < end; i++)
        {
            Collected[i].Reconcile();
        }

        for (int i = start; i < end; i++)
        {
            Collected[i].DestroyNow();
        }

        Collected.RemoveRange(start, end - start);

        while (Transform.ChildCount > 0)
        {
            Transform child = Transform.GetChild(0);
            child.SceneObject.DestroyNow();
            // A child whose own hook started this destruction is still half-way through its own.
            if (child.Parent == Transform)
            {
                child.Unlink();
            }
        }

        ActiveInHierarchy = false;
        SetRootOf(null);
        Transform.Unlink();
        Transform.DestroyNow();
    }

    private void Enter(Transform? parent)
    {
        Layer = parent?.SceneObject.Layer ?? Layers.Default;
        Transform.SetParent(parent);
    }

    private void Collect(bool isParentActive)
    {
        if (ActiveInHierarchy == (isParentActive && ActiveSelf))
        {
            return;
        }

        ActiveInHierarchy = !ActiveInHierarchy;
        Collected.AddRange(_components);
        foreach (Transform child in Transform.Children)
        {
            child.SceneObject.Collect(ActiveInHierarchy);
        }
    }

    private SceneObject? FindActive(ReadOnlySpan<char> path)
    {
        if (!ActiveInHierarchy)
        {
            return null;
        }

        int slash = path.IndexOf('/');
        if (path[..(slash < 0 ? path.Length : slash)].SequenceEqual(Name)
            && (slash < 0 ? Transform : Transform.Find(path[(slash + 1)..]))?.SceneObject is { ActiveInHierarchy: true } match)
        {
            return match;
        }

        foreach (Transform child in Transform.Children)
        {
            if (child.SceneObject.FindActive(path) is { } found)
            {
                return found;
            }
        }
        return null;
    }
}
