namespace Vexmoor.Engine;

public enum SceneMode
{
    /// <summary>Unloads all other scenes but the persistent one and becomes the active scene.</summary>
    Single,
    Additive,
}

/// <summary>Root objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    private static readonly List<Scene> All = [];
    private static Scene? _active;

    private Scene(string name)
    {
        Name = name;
        All.Add(this);
    }

    /// <summary>Holds the objects that survive every change of scene.</summary>
    public static Scene Persistent { get; } = new("Persistent");

    /// <summary>Where new objects without a parent go.</summary>
    public static Scene Active => _active is { IsLoaded: true } ? _active : _active = new Scene("Main");

    public static IReadOnlyList<Scene> Loaded => All;

    public string Name { get; }

    public bool IsLoaded { get; private set; } = true;

    public IReadOnlyList<SceneObject> Roots => RootList;

    internal List<SceneObject> RootList { get; } = [];

    public static Scene? Find(string name) => All.Find(scene => scene.Name == name);

    /// <summary>Makes a scene whose roots are copies of the children of <paramref name="prototype"/>.</summary>
    public static Scene Load(string name, SceneObject prototype, SceneMode mode)
    {
        if (mode == SceneMode.Single)
        {
            UnloadAllButPersistent();
        }

        var scene = new Scene(name);
        if (mode == SceneMode.Single)
        {
            _active = scene;
        }

        // All roots stand in the scene before the first hook looks for one.
        SceneObject holder = Cloner.Copy(prototype);
        Transform[] roots = [.. holder.Transform.Children];
        foreach (Transform root in roots)
        {
            root.Unlink();
            root.Link(null);
            root.SceneObject.SetRootOf(scene);
        }
        holder.DestroyNow();
        SceneObject.RefreshActive(roots);
        return scene;
    }

    /// <summary>Loads in the next frame, or when the operation's activation is allowed again.</summary>
    public static SceneLoad LoadAsync(string name, SceneObject prototype, SceneMode mode) => new(() => Load(name, prototype, mode));

    /// <summary>Destroys every object there is, the persistent ones last.</summary>
    public static void Clear()
    {
        UnloadAllButPersistent();
        Persistent.Unload();
    }

    /// <summary>Destroys the objects at once.</summary>
    public void Unload()
    {
        while (RootList.Count > 0)
        {
            SceneObject root = RootList[0];
            root.DestroyNow();
            root.SetRootOf(null);
        }

        if (this == Persistent)
        {
            return;
        }

        IsLoaded = false;
        All.Remove(this);
    }

    public static void UnloadAllButPersistent()
    {
        foreach (Scene scene in All.Where(scene => scene != Persistent).ToArray())
        {
            scene.Unload();
        }
    }
}
