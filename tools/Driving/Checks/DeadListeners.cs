/*
 * Walks from object to object by reflection, starting at static delegate fields and the instances
 * of managers. Find keeps a queue of holders, each with the path that led to it: a delegate is
 * checked call by call, a collection is opened item by item, another object field by field.
 * MayHoldCalls limits which types are followed, and ListenerOf finds the component behind a call.
 * The Fields cache is shared without a lock, so two threads must not run Find at once.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Google.Protobuf;

namespace Vexmoor.Driving;

/// <summary>
/// Finds the events, tasks and lists of callbacks that still lead to a component that is gone, because it did not take itself out.
/// It searches the events of classes and whatever the managers hold.
/// </summary>
public static class DeadListeners
{
    /// <summary>
    /// DeclaredOnly goes with Levels: reflection on a derived class does not return the private
    /// fields of its bases, so each level is asked for its own.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly HashSet<Type> Types = [.. new[] { typeof(Log), typeof(Application), typeof(BattleContext), typeof(GameServices) }
        .SelectMany(type => type.Assembly.GetTypes())];

    /// <summary>
    /// A static field of an open generic type has no value to read, so such types are left out.
    /// </summary>
    private static readonly FieldInfo[] Events = [.. Types.Where(type => !type.ContainsGenericParameters)
        .SelectMany(type => type.GetFields(Own | BindingFlags.Static)).Where(field => field.FieldType.IsAssignableTo(typeof(Delegate)))];

    /// <summary>
    /// The _instance field may be declared in a base class, so the levels are asked one by one;
    /// those without it give null, which OfType drops.
    /// </summary>
    private static readonly FieldInfo[] Managers = [.. Types.Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IInitializable)))
        .SelectMany(Levels).Select(level => level.GetField("_instance", Own | BindingFlags.Static)).OfType<FieldInfo>()
        .Where(field => !field.DeclaringType!.ContainsGenericParameters)];

    private static readonly Dictionary<Type, FieldInfo[]> Fields = [];

    /// <summary>A line for each: where it is held, and whom it would call.</summary>
    public static string[] Find()
    {
        List<string> found = [];
        // Compared by reference, so that cycles end and two equal but separate objects are both
        // searched.
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        Queue<(object Holder, string Path)> open = [];
        Array.ForEach(Events, field => Open(field.GetValue(null), $"{field.DeclaringType!.Name}.{field.Name}"));
        Array.ForEach(Managers, field => Open(field.GetValue(null), field.FieldType.Name));
        while (open.TryDequeue(out (object Holder, string Path) next))
        {
            switch (next.Holder)
            {
                case Delegate calls:
                    found.AddRange(calls.GetInvocationList().Where(call => ListenerOf(call.Target) is { IsAlive: false })
                        .Select(call => $"{next.Path} still calls {ListenerOf(call.Target)!.GetType().Name}.{call.Method.Name}"));
                    break;
                // A dictionary gives pairs; one that may hold calls becomes a holder of its own
                // and is opened by its fields. An EngineObject that can be enumerated is searched
                // by its fields instead.
                case IEnumerable items and not EngineObject:
                    foreach (object? item in items)
                    {
                        OpenPart(item, next.Path);
                    }

                    break;
                default:
                    foreach (FieldInfo field in FieldsOf(next.Holder.GetType()))
                    {
                        OpenPart(field.GetValue(next.Holder), $"{next.Path}.{NameOf(field)}");
                    }

                    break;
            }
        }

        return [.. found.Distinct()];

        void OpenPart(object? holder, string path)
        {
            // The value's own type decides here, since FieldsOf also lets in fields declared as an
            // interface or object.
            if (holder != null && MayHoldCalls(holder.GetType()))
            {
                Open(holder, path);
            }
        }

        void Open(object? holder, string path)
        {
            if (holder != null && seen.Add(holder))
            {
                open.Enqueue((holder, path));
            }
        }
    }

    private static IEnumerable<Type> Levels(Type type)
    {
        for (Type? level = type; level != null; level = level.BaseType)
        {
            yield return level;
        }
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (!Fields.TryGetValue(type, out FieldInfo[]? fields))
        {
            Fields[type] = fields = [.. Levels(type).SelectMany(level => level.GetFields(Own | BindingFlags.Instance))
                .Where(field => MayHoldCalls(field.FieldType) || field.FieldType.IsInterface || field.FieldType == typeof(object))];
        }

        return fields;
    }

    // The field behind a property is called "<Name>k__BackingField".
    private static string NameOf(FieldInfo field) => field.Name.Split('<', '>').First(part => part != "");

    // Messages hold data, and components go with their scene.
    private static bool MayHoldCalls(Type type) => !type.IsPrimitive && !type.IsEnum && type != typeof(string)
        && !type.IsAssignableTo(typeof(IMessage)) && !type.IsAssignableTo(typeof(EngineObject))
        && (type.IsAssignableTo(typeof(Delegate)) || type.IsAssignableTo(typeof(IEnumerable)) || Types.Contains(type)
            || (type.IsGenericType && type.GetGenericArguments().Any(MayHoldCalls)));

    /// <summary>The component whose method it is, or one that is gone among those that a lambda has caught.</summary>
    private static EngineObject? ListenerOf(object? target)
    {
        // A lambda that uses only its component is a method of that component, which is then the
        // target itself. One that also catches locals has a generated object as its target, whose
        // fields are searched below.
        if (target is null or EngineObject || !target.GetType().IsDefined(typeof(CompilerGeneratedAttribute), inherit: false))
        {
            return target as EngineObject;
        }

        // A lambda in an inner scope reaches outer variables through a "__locals" field, which
        // holds the outer scope's object; hence the recursion.
        return target.GetType().GetFields()
            .Select(field => field.Name.Contains("__locals") ? ListenerOf(field.GetValue(target)) : field.GetValue(target) as EngineObject)
            .FirstOrDefault(caught => caught is { IsAlive: false });
    }
}
