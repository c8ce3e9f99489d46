/*
 * Collects the marked methods of the assembly once by reflection and keeps the objects they run
 * on. The owner adds ready services first; CreateAll then builds the classes of the marked
 * instance methods, and Get makes whatever their constructors ask for on the way. Afterwards Call
 * runs a single method, and Tell runs the listeners that fit an event, both through delegates that
 * are compiled once per method.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Vexmoor.Server;

/// <summary>
/// Finds handlers, listeners and commands by their attributes. There is one object of each of their classes, and of each class that a
/// constructor asks for.
/// </summary>
public sealed class Features
{
    private const BindingFlags Members = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>
    /// Must stand above Marked: static fields are initialised in the order of the text, and Marked
    /// reads this one.
    /// </summary>
    private static readonly Type[] Types = typeof(Features).Assembly.GetTypes();

    /// <summary>
    /// The sort makes the order of listeners independent of reflection: by Order, then class name,
    /// then method name. Handlers and commands have no Order and come first. DeclaredOnly lists an
    /// inherited method once, under the class that declares it.
    /// </summary>
    private static readonly (MethodInfo Method, Attribute Attribute)[] Marked =
    [
        .. from type in Types
           from method in type.GetMethods(Members | BindingFlags.DeclaredOnly)
           from attribute in method.GetCustomAttributes()
           where attribute is HandlesAttribute or HearsAttribute or CommandAttribute
           orderby (attribute as HearsAttribute)?.Order, type.Name, method.Name
           select (method, attribute),
    ];

    private readonly Dictionary<Type, object> _objects = [];
    /// <summary>
    /// Types are not taken out again; a finished one is found in _objects before this set is asked.
    /// </summary>
    private readonly HashSet<Type> _underConstruction = [];
    private readonly Dictionary<Type, (MethodInfo Method, bool TakesPlayer)[]> _listeners = [];
    private readonly Dictionary<MethodInfo, Func<object?, object?[], object?>> _calls = [];

    public Features()
    {
        Add(this);
        RequireUnique(With<HandlesAttribute>().Select(handler => handler.Attribute.Id), "handlers");
        RequireUnique(With<CommandAttribute>().Select(command => command.Attribute.Name), "commands");
        RequireUnique(
            Types.SelectMany(type => type.GetCustomAttributes<StoredAttribute>()).Select(stored => stored.Kind), "stored classes");
    }

    public static IEnumerable<(MethodInfo Method, T Attribute)> With<T>() where T : Attribute =>
        Marked.Where(marked => marked.Attribute is T).Select(marked => (marked.Method, (T)marked.Attribute));

    public T Get<T>() where T : class => (T)Get(typeof(T));

    /// <summary>
    /// The key is the static type T, not the object's own class, so a constructor must ask for
    /// exactly T. A second object for the same type throws.
    /// </summary>
    internal void Add<T>(T service) where T : class => _objects.Add(typeof(T), service);

    /// <summary>Makes every feature now, so that one that cannot be made stops the start.</summary>
    internal void CreateAll()
    {
        foreach ((MethodInfo method, _) in Marked.Where(marked => !marked.Method.IsStatic))
        {
            Get(method.DeclaringType!);
        }
    }

    internal object? Call(MethodInfo method, params object?[] arguments)
    {
        if (!_calls.TryGetValue(method, out Func<object?, object?[], object?>? call))
        {
            _calls[method] = call = Compile(method);
        }

        return call(method.IsStatic ? null : Get(method.DeclaringType!), arguments);
    }

    /// <summary>
    /// The event's run-time type picks the listeners, including those that take a base type of it.
    /// A player's event also reaches listeners without a player parameter, but an event without a
    /// player throws at a listener that wants one.
    /// </summary>
    internal void Tell(Player? player, object happened)
    {
        foreach ((MethodInfo listener, bool takesPlayer) in ListenersOf(happened.GetType()))
        {
            if (takesPlayer && player == null)
            {
                throw new InvalidOperationException(
                    $"{happened.GetType().Name} has no player for {listener.DeclaringType}.{listener.Name}.");
            }

            Call(listener, takesPlayer ? [player, happened] : [happened]);
        }
    }

    /// <summary>MethodInfo.Invoke would do, but under Wine 8 the second exception that passes through it freezes the server.</summary>
    private static Func<object?, object?[], object?> Compile(MethodInfo method)
    {
        ParameterExpression feature = Expression.Parameter(typeof(object));
        ParameterExpression arguments = Expression.Parameter(typeof(object[]));
        // The delegate casts the feature to its class and each array element to its parameter's
        // type. A number must be boxed as exactly that type: a boxed int for a uint parameter
        // throws.
        Expression call = Expression.Call(
            method.IsStatic ? null : Expression.Convert(feature, method.DeclaringType!),
            method,
            method.GetParameters().Select((parameter, i) =>
                Expression.Convert(Expression.ArrayIndex(arguments, Expression.Constant(i)), parameter.ParameterType)));
        Expression result = method.ReturnType == typeof(void)
            ? Expression.Block(call, Expression.Constant(null))
            : Expression.Convert(call, typeof(object));
        return Expression.Lambda<Func<object?, object?[], object?>>(result, feature, arguments).Compile();
    }

    private static void RequireUnique<T>(IEnumerable<T> names, string what)
    {
        if (names.GroupBy(name => name).FirstOrDefault(same => same.Count() > 1) is { } twice)
        {
            throw new StartException($"There are two {what} for {twice.Key}. Remove one.");
        }
    }

    private (MethodInfo, bool)[] ListenersOf(Type happened)
    {
        if (!_listeners.TryGetValue(happened, out (MethodInfo, bool)[]? listeners))
        {
            // The event is the last parameter; where there are two, the first is the player. The
            // order of Marked is kept. Caching is sound because the marked methods are fixed once
            // the program runs.
            _listeners[happened] = listeners =
            [
                .. from listener in With<HearsAttribute>()
                   let parameters = listener.Method.GetParameters()
                   where parameters[^1].ParameterType.IsAssignableFrom(happened)
                   select (listener.Method, parameters.Length == 2),
            ];
        }

        return listeners;
    }

    private object Get(Type type)
    {
        if (_objects.TryGetValue(type, out object? made))
        {
            return made;
        }

        // If A needs B and B needs A, the second request for A finds no object yet but A already
        // in the set. Without this check the recursion would not end.
        if (!_underConstruction.Add(type))
        {
            throw new StartException(
                $"The constructor of {type.Name} needs itself, by way of others. Let the features meet through an event.");
        }

        // A class must have exactly one instance constructor, public or not, or Single throws.
        ConstructorInfo constructor = type.GetConstructors(Members & ~BindingFlags.Static).Single();
        object[] needs = [.. constructor.GetParameters().Select(parameter => Get(parameter.ParameterType))];
        // DoNotWrapExceptions lets a StartException from a constructor come out as itself, not
        // inside a TargetInvocationException.
        return _objects[type] = constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, needs, null);
    }
}
