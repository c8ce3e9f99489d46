/*
 * Copies in two passes. CopyTree first creates the objects, transforms and components and records
 * each under its source in _copies; only then does CopyMembers carry over values, so a reference
 * to a part of the tree, even a later one, finds its counterpart. CopyValue decides whether a
 * value is shared, looked up or copied, and calls back into CopyMembers for nested objects.
 */
using System.Collections;

namespace Vexmoor.Engine;

/// <summary>Copies a tree of scene objects with their authored values. The copy stands in no scene, so no hook has run.</summary>
internal sealed class Cloner
{
    /// <summary>
    /// Keys compare by identity, since two separate objects with equal contents need separate
    /// copies.
    /// </summary>
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component Source, Component Copy)> _components = [];

    public static SceneObject Copy(SceneObject source)
    {
        var cloner = new Cloner();
        SceneObject copy = cloner.CopyTree(source, parent: null);
        foreach ((Component from, Component to) in cloner._components)
        {
            cloner.CopyMembers(from, to);
        }

        return copy;
    }

    private SceneObject CopyTree(SceneObject source, Transform? parent)
    {
        var copy = new SceneObject(source.Transform.CreateCopy(), source.Name, source.ActiveSelf) { Layer = source.Layer };
        // The root keeps the size it had until it gets a parent, so that creation hooks read real sizes.
        if (parent != null)
        {
            copy.Transform.Link(parent);
        }

        _copies[source] = copy;
        _copies[source.Transform] = copy.Transform;
        foreach (Component component in source.Components)
        {
            Component added = copy.AddComponent(component.GetType());
            _copies[component] = added;
            _components.Add((component, added));
        }

        foreach (Transform child in source.Transform.Children)
        {
            CopyTree(child.SceneObject, copy.Transform);
        }

        return copy;
    }

    private object CopyMembers(object source, object copy)
    {
        foreach (Member member in Member.Of(source.GetType()))
        {
            object? value = member.Get(source);
            if (value is SignalBase signal)
            {
                CopyCalls(signal, (SignalBase)member.Get(copy)!);
            }
            else if (CopyValue(value) is var copied && !Equals(copied, member.Get(copy)))
            {
                member.Set(copy, copied);
            }
        }
        return copy;
    }

    private void CopyCalls(SignalBase source, SignalBase copy)
    {
        if (source.Authored.Length > 0)
        {
            // A target inside the tree becomes its copy, while one outside stays the same. Method
            // and arguments are taken over as they are.
            copy.Authored = [.. source.Authored.Select(call => call with { Target = (Component)CopyValue(call.Target)! })];
        }
    }

    private object? CopyValue(object? value)
    {
        if (value is null or string or Enum or Vector2 or Vector3 or Color || value.GetType().IsPrimitive)
        {
            return value;
        }

        // Must come before the EngineObject test, or references within the tree would still point
        // at the source. Plain objects are recorded before their members are copied, so cycles end
        // here as well.
        if (_copies.TryGetValue(value, out object? known))
        {
            return known;
        }

        if (value is EngineObject)
        {
            return value;
        }

        Type type = value.GetType();
        if (value is IList list)
        {
            return CopyList(list, type);
        }

        if (type.IsValueType)
        {
            // The struct needs a box of its own, or setting members would change the source.
            return CopyMembers(value, System.Runtime.CompilerServices.RuntimeHelpers.GetObjectValue(value));
        }

        // What templates cannot make, such as a shared style, is shared by the copy too.
        return type.GetConstructor(Type.EmptyTypes) == null || value is IEnumerable
            ? value
            : CopyMembers(value, _copies[value] = Activator.CreateInstance(type)!);
    }

    private IList CopyList(IList source, Type type)
    {
        // Both ways give a shallow copy of equal length, whose elements the loop then replaces. A
        // list type other than an array needs a constructor that takes the source.
        IList copy = source is Array array ? (IList)array.Clone() : (IList)Activator.CreateInstance(type, [source])!;
        for (int i = 0; i < source.Count; i++)
        {
            copy[i] = CopyValue(source[i]);
        }

        return copy;
    }
}
