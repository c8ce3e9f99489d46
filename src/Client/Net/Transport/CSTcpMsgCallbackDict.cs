/*
 * Maps each message id to one combined delegate of its handlers. Registering scans the object's
 * type for marked methods, binds them to the object and adds them; unregistering binds them again
 * and subtracts them; HandleMessage runs what is stored for the id. The scan's result is cached
 * per type and shared by every instance, without a lock.
 */
using System.Reflection;

namespace Vexmoor.Client;

/// <summary>The handlers of one connection by message id, in the order of their registration.</summary>
public sealed class CSTcpMsgCallbackDict
{
    private static readonly Dictionary<Type, (CSMsgID Id, MethodInfo Method)[]> BindingsByClass = [];

    private readonly Dictionary<CSMsgID, Action<CSTcpMsg>?> _handlers = [];

    /// <exception cref="ArgumentException">A marked method does not have the shape of a handler.</exception>
    public void RegisterMsgCallback(object? handerObj)
    {
        foreach ((CSMsgID id, Action<CSTcpMsg> handler) in HandlersOf(handerObj))
        {
            // An unknown id yields null, and null + handler is just the handler. An object
            // registered twice is called twice.
            _handlers[id] = _handlers.GetValueOrDefault(id) + handler;
        }
    }

    public void UnregisterMsgCallback(object? handerObj)
    {
        foreach ((CSMsgID id, Action<CSTcpMsg> handler) in HandlersOf(handerObj))
        {
            // Delegates with the same target and method are equal, so a newly bound one removes
            // the last match. An id whose handlers are all gone keeps a null entry.
            _handlers[id] = _handlers.GetValueOrDefault(id) - handler;
        }
    }

    /// <summary>Calls the handlers that are registered now; one that fails is logged. False when there is none.</summary>
    public bool HandleMessage(CSTcpMsg msg)
    {
        Action<CSTcpMsg>? handlers = _handlers.GetValueOrDefault(msg.Head.MsgId);
        Guarded.Call(handlers, msg);
        return handlers != null;
    }

    private static IEnumerable<(CSMsgID, Action<CSTcpMsg>)> HandlersOf(object? target) =>
        target == null ? [] : BindingsOf(target.GetType()).Select(binding => (binding.Id, Bind(binding.Method, target)));

    private static Action<CSTcpMsg> Bind(MethodInfo method, object target) =>
        Delegate.CreateDelegate(typeof(Action<CSTcpMsg>), target, method, throwOnBindFailure: false) as Action<CSTcpMsg>
            ?? throw new ArgumentException($"The handler {target.GetType().Name}.{method.Name} must take one CSTcpMsg and return nothing.");

    private static (CSMsgID Id, MethodInfo Method)[] BindingsOf(Type type)
    {
        if (!BindingsByClass.TryGetValue(type, out (CSMsgID Id, MethodInfo Method)[]? bindings))
        {
            // Reflection leaves out private methods of base classes, so a mark there has no
            // effect. A method with two marks gives two entries.
            BindingsByClass[type] = bindings =
            [
                .. from method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                   from mark in method.GetCustomAttributes<CsTcpMsgCallback>(inherit: true)
                   select (mark.MsgId, method),
            ];
        }

        return bindings;
    }
}
