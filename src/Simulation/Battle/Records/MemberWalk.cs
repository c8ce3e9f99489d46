using System.Collections;
using System.Reflection;

namespace Vexmoor.Simulation;

/// <summary>Follows a dotted path through the public fields of records.</summary>
internal static class MemberWalk
{
    private const string MetaStep = "Meta<";

    /// <summary>The value at the end and the last field walked; no value when the path leads nowhere.</summary>
    public static (object Value, FieldInfo Field) Follow(object start, string path, int ignoreDepth)
    {
        string[] steps = [.. (path ?? "").Split('.', StringSplitOptions.RemoveEmptyEntries).SkipLast(ignoreDepth)];
        object current = start;
        FieldInfo field = null;
        for (int i = 0; i < steps.Length && current != null; i++)
        {
            if (current is uint id)
            {
                current = field?.GetCustomAttribute<ResIdAttribute>() is { } link ? BattleMetas.Instance.GetRes(link.ResType, id) : null;
            }

            if (steps[i].StartsWith(MetaStep, StringComparison.OrdinalIgnoreCase))
            {
                current = (current as MetaHolder)?.Meta;
                continue;
            }

            string[] pieces = steps[i].TrimEnd(']').Split('[', ':');
            field = current?.GetType().GetField(pieces[0], BindingFlags.Public | BindingFlags.Instance);
            current = field?.GetValue(current);
            if (current is not IList list)
            {
                continue;
            }

            if (list.Count == 0 || !int.TryParse(pieces.ElementAtOrDefault(1) ?? "0", out int index))
            {
                return default;
            }

            if (index < 0)
            {
                return (list.Count, null);
            }

            current = Element(list, index, pieces.ElementAtOrDefault(2) ?? ClassOf(steps.ElementAtOrDefault(i + 1)));
        }
        return (current, field);
    }

    private static string? ClassOf(string step) =>
        step?.StartsWith(MetaStep, StringComparison.Ordinal) == true ? step[MetaStep.Length..].TrimEnd('>') : null;

    /// <summary>The element at the index, unless it is of another class than the wanted one and some other element is of that.</summary>
    private static object? Element(IList list, int index, string wantedClass)
    {
        object element = list[Math.Min(index, list.Count - 1)];
        if (TypeFactory.GetTypeByName(wantedClass) is not { } wanted || (element as SerializableMeta)?.Type == wanted)
        {
            return element;
        }

        return list.OfType<SerializableMeta>().FirstOrDefault(other => other.Type == wanted) ?? element;
    }
}
