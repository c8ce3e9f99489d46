namespace Vexmoor.Client;

/// <summary>
/// Finds the objects of a panel, row or cell by name. Every object below it answers to its own name, the one nearest to the link
/// where names repeat; <see cref="links"/> adds other names and objects from elsewhere.
/// </summary>
[NeedsRect]
public class UILink : Component
{
    /// <summary>Of two entries with one name the later counts.</summary>
    public Link[] links = [];

    private Dictionary<string, SceneObject>? _objects;
    private bool _isInitialized;

    /// <summary>None for an unknown name, which is reported once. Objects added or renamed after the first lookup are unknown.</summary>
    public SceneObject? Get(string name)
    {
        if (!(_objects ??= CollectObjects()).TryGetValue(name, out SceneObject? found))
        {
            Missing.Report($"link of {GetType().Name}", name);
        }

        return found.IfAlive();
    }

    /// <summary>For a part that the template may lack: a miss is not reported.</summary>
    public SceneObject? Find(string name) => (_objects ??= CollectObjects()).GetValueOrDefault(name).IfAlive();

    /// <inheritdoc cref="Find(string)"/>
    public T? Find<T>(string name)
        where T : class => Find(name)?.GetComponent<T>();

    public T? Get<T>(string name)
        where T : class => Get(name)?.GetComponent<T>();

    /// <summary>The component whose class, or a base class of it, has the name <paramref name="component"/>.</summary>
    public Component? Get(string name, string component)
    {
        foreach (Component candidate in Get(name) is { } found ? (Component[])[found.Transform, .. found.Components] : [])
        {
            for (Type? type = candidate.GetType(); type != null; type = type.BaseType)
            {
                if (type.Name == component)
                {
                    return candidate;
                }
            }
        }
        return null;
    }

    /// <summary>The link on the named object, initialised even if that object has never been active.</summary>
    public T? GetComponent<T>(string name)
        where T : UILink
    {
        try
        {
            T? link = Get<T>(name);
            link?.InitializeOnce();
            return link;
        }
        catch (Exception exception)
        {
            Log.Error($"GameObject ({name}) AddComponent ({typeof(T).Name}) Faild : \n {exception.StackTrace}");
            Log.Exception(exception);
            return null;
        }
    }

    /// <summary>An active, initialised copy at the origin of <paramref name="parent"/>, or beside this object.</summary>
    public UILink Clone(Transform? parent = null)
    {
        parent ??= Transform.Parent;
        SceneObject copy = SceneObject.Clone(parent);
        copy.Name = Name;
        if (parent != null)
        {
            copy.Transform.ResetLocal();
            copy.Layer = parent.SceneObject.Layer;
        }

        var link = (UILink)copy.GetComponent(GetType())!;
        copy.SetActive(true);
        link.InitializeOnce();
        return link;
    }

    /// <summary>
    /// Makes the named object a button if it is none. A button that is not interactable becomes one that shrinks under the finger
    /// and clicks after its release: see <see cref="ButtonClickScale"/>.
    /// </summary>
    public void AddClickEvent(string name, Action call) => AddClick(Get(name), call);

    /// <summary><see cref="AddClickEvent"/> for the link's own object.</summary>
    public void SetClickEvent(Action call) => AddClick(SceneObject, call);

    public void AddToggleClickEvent(string name, Action<bool> call) => Get(name)?.GetOrAddComponent<Toggle>().OnValueChanged.Add(call);

    /// <summary>Runs once, before the link is used: the place to fetch children and wire buttons.</summary>
    protected virtual void Initialize()
    {
    }

    /// <summary>For operations that may be called before the object was ever active.</summary>
    protected void InitializeOnce()
    {
        if (_isInitialized)
        {
            return;
        }

        _isInitialized = true;
        _objects ??= CollectObjects();
        Initialize();
    }

    protected sealed override void OnCreate() => InitializeOnce();

    private static void AddClick(SceneObject? target, Action call)
    {
        if (target?.GetOrAddComponent<Button>() is { } button)
        {
            (button.Interactable ? button.OnClick : target.AddComponent<ButtonClickScale>().onClick).Add(call);
        }
    }

    private Dictionary<string, SceneObject> CollectObjects()
    {
        Dictionary<string, SceneObject> objects = [];
        for (Queue<Transform> open = new([Transform]); open.TryDequeue(out Transform? node);)
        {
            foreach (Transform child in node.Children)
            {
                objects.TryAdd(child.Name, child.SceneObject);
                open.Enqueue(child);
            }
        }

        foreach (Link link in links)
        {
            if (link.gamobject is { IsAlive: true } target)
            {
                objects[link.name == "" ? target.Name : link.name] = target;
            }
        }
        return objects;
    }

    /// <summary>An object under a name; without one, under its own.</summary>
    public sealed class Link
    {
        public string name = "";
        public SceneObject? gamobject;
    }
}
