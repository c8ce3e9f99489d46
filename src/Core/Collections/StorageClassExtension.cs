using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Core;

/// <summary>Changes to lists and maps that are made only when they are needed.</summary>
public static class StorageClassExtension
{
    /// <summary>Appends an element, or warns that it is already there.</summary>
    public static bool TryAdd<T>(this List<T> list, T member)
    {
        bool added = list.TryInset(member, list.Count);
        if (!added)
        {
            Log.Warning($"已包含的参数 :{member?.GetType().Name}");
        }

        return added;
    }

    public static void TryAdd<T>(this List<T> list, List<T> addPart)
    {
        foreach (T? member in addPart)
        {
            list.TryAdd(member);
        }
    }

    public static bool TryInset<T>(this List<T> list, T member, int index)
    {
        if (list.Contains(member))
        {
            return false;
        }

        list.Insert(index, member);
        return true;
    }

    public static void TryRemove<T>(this List<T> list, T member) => list.Remove(member);

    public static void TryRemove<T>(this List<T> list, List<T> removePart)
    {
        foreach (T? member in removePart)
        {
            list.Remove(member);
        }
    }

    /// <summary>Takes a value out of a map; the default value when the key is absent.</summary>
    public static T2? TryRemove<T1, T2>(this Dictionary<T1, T2> map, T1 key) where T1 : notnull =>
        map.Remove(key, out T2? value) ? value : default;

    public static bool CustomIsEmpty([NotNullWhen(false)] this string? str) => string.IsNullOrEmpty(str);
}
