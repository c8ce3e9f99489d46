/*
 * Breaks a record into its parts by reflection. Visit hands over a part before its Meta and its
 * nested fields, and goes through lists element by element without passing on the list itself.
 * Links reads only the one part it gets, so RecordRules and SequenceLoops call it from inside
 * Visit to reach the ids at every depth. Nothing remembers visited parts, so records must not
 * contain themselves.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Vexmoor.Simulation;

/// <summary>Goes through everything that is nested in a record, without following ids to other records.</summary>
public static class RecordWalk
{
    /// <summary>
    /// Reflection results per class; threads that meet a new class together may both run Gather,
    /// but one result is kept.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, (FieldInfo[] Nested, (FieldInfo Field, Type Kind)[] Links)> Layouts = new();

    /// <summary>Visits the record itself and then, depth first, its nested records and parameter records.</summary>
    public static void Visit(object part, Action<object> visit)
    {
        if (part == null)
        {
            return;
        }

        if (part is IList list)
        {
            for (int i = 0; i < list.Count; i++)
            {
                Visit(list[i], visit);
            }

            return;
        }

        visit(part);
        Visit((part as MetaHolder)?.Meta, visit);
        foreach (FieldInfo field in Layouts.GetOrAdd(part.GetType(), Gather).Nested)
        {
            Visit(field.GetValue(part), visit);
        }
    }

    /// <summary>The ids of other records that one part names itself, 0 left out.</summary>
    public static IEnumerable<(Type Kind, uint Id)> Links(object part)
    {
        (FieldInfo Field, Type Kind)[] links = Layouts.GetOrAdd(part.GetType(), Gather).Links;
        return links.Length == 0 ? [] : links.SelectMany(link => Ids(link.Field.GetValue(part)).Select(id => (link.Kind, id)));
    }

    /// <summary>
    /// A list of 5, 0 and 7 gives 5 and 7. A selector counts only when its id is fixed.
    /// </summary>
    private static IEnumerable<uint> Ids(object value) => value switch
    {
        uint id when id != 0 => [id],
        FsIdParam { Type: IdParamType.FixedId } selector => Ids(selector.Id),
        IdWeight entry => Ids(entry.Id),
        IList list => list.Cast<object>().SelectMany(Ids),
        _ => [],
    };

    private static (FieldInfo[] Nested, (FieldInfo Field, Type Kind)[] Links) Gather(Type type)
    {
        FieldInfo[] fields = [.. RecordLayout.Fields(type).ToArray().Select(stored => stored.Field)];
        // Lists are judged by their element type, so fields of numbers, strings and enums are not
        // walked.
        return (
            [.. fields.Where(field => Type.GetTypeCode(RecordLayout.ElementType(field.FieldType) ?? field.FieldType) == TypeCode.Object)],
            [.. fields.Select(field => (field, field.GetCustomAttribute<ResIdAttribute>()?.ResType)).Where(link => link.ResType != null)]);
    }
}
