/*
 * Adds components to a scene object and finds them by type on it, below it or above it. Both ways
 * of adding end in Attach, which sets the owner, lists the component and only then reconciles it.
 * Lookups walk the list in the order of adding and treat the transform, which is kept outside the
 * list, as one more component. The tree searches repeat the single-object lookup on each node they
 * reach.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

public sealed partial class SceneObject
{
    /// <summary>Without the transform. Not to be walked while components are added or destroyed.</summary>
    public ReadOnlySpan<Component> Components => CollectionsMarshal.AsSpan(_components);

    /// <summary>On an active object the creation and enable hooks have run when this returns.</summary>
    public T AddComponent<T>()
        where T : Component, new() => (T)Attach(new T());

    /// <summary>
    /// Throws before the object is touched when the type has no public parameterless constructor,
    /// as with Transform, or is not a Component.
    /// </summary>
    public Component AddComponent(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    public T GetOrAddComponent<T>()
        where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>The first component of that class, base class or interface.</summary>
    public T? GetComponent<T>()
        where T : class
    {
        foreach (Component component in _components)
        {
            if (component is T match)
            {
                return match;
            }
        }
        // The transform comes last, so a listed component wins when both match, as they do for T =
        // Component.
        return Transform as T;
    }

    public Component? GetComponent(Type type)
    {
        foreach (Component component in _components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }
        return type.IsInstanceOfType(Transform) ? Transform : null;
    }

    /// <summary>Appends to <paramref name="found"/>.</summary>
    public void GetComponents<T>(List<T> found)
        where T : class
    {
        // Here the transform comes first, so the first entry can differ from what GetComponent
        // returns.
        if (Transform is T transform)
        {
            found.Add(transform);
        }

        foreach (Component component in _components)
        {
            if (component is T match)
            {
                found.Add(match);
            }
        }
    }

    /// <summary>Here or below, depth first. Inactive descendants are passed over unless asked for.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (GetComponent<T>() is { } own)
        {
            return own;
        }

        foreach (Transform child in Transform.Children)
        {
            // Testing ActiveSelf, not ActiveInHierarchy, lets a search that starts on an inactive
            // object still find something. An inactive child hides its whole subtree.
            if ((includeInactive || child.SceneObject.ActiveSelf) && child.GetComponentInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>Appends to <paramref name="found"/>, depth first, parents before their children.</summary>
    public List<T> GetComponentsInChildren<T>(List<T> found, bool includeInactive = false)
        where T : class
    {
        GetComponents(found);
        foreach (Transform child in Transform.Children)
        {
            if (includeInactive || child.SceneObject.ActiveSelf)
            {
                child.SceneObject.GetComponentsInChildren(found, includeInactive);
            }
        }
        return found;
    }

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false)
        where T : class => GetComponentsInChildren(new List<T>(), includeInactive);

    public T? GetComponentInParent<T>(bool includeSelf = true)
        where T : class
    {
        // The way up has no test for activity, so inactive ancestors count too.
        for (Transform? node = includeSelf ? Transform : Transform.Parent; node != null; node = node.Parent)
        {
            if (node.GetComponent<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    internal void Forget(Component component) => _components.Remove(component);

    private Component Attach(Component component)
    {
        // Owner and list entry must stand before Reconcile, whose hooks may use the owner or look
        // the component up.
        component.SceneObject = this;
        _components.Add(component);
        if (IsDestroying)
        {
            // An object on its way out takes no new component: the caller gets one back that is
            // already destroyed.
            component.DestroyNow();
        }
        else
        {
            component.Reconcile();
        }

        return component;
    }
}
