namespace Vexmoor.Client;

/// <summary>Listens to the pointer events of any object. Whatever is absent makes an operation do nothing.</summary>
public static class EventTriggerUtility
{
    public static void AddHandler(this EventTrigger? trigger, EventTriggerType type, Action<PointerEvent> act) => trigger?[type].Add(act);

    public static void RemoveHandler(this EventTrigger? trigger, EventTriggerType type, Action<PointerEvent> act) =>
        trigger?[type].Remove(act);

    public static void ClearHandler(this EventTrigger? trigger, EventTriggerType type) => trigger?[type].RemoveAll();

    /// <summary>The object gets a trigger if it has none, and from then on keeps all pointer events from the objects above it.</summary>
    public static void AddEventTriggerHandler(this SceneObject? node, EventTriggerType type, Action<PointerEvent> act) =>
        node?.GetOrAddComponent<EventTrigger>().AddHandler(type, act);

    public static void AddEventTriggerHandler(this Component? component, EventTriggerType type, Action<PointerEvent> act) =>
        component?.SceneObject.AddEventTriggerHandler(type, act);

    public static void RemoveEventTriggerHandler(this SceneObject? node, EventTriggerType type, Action<PointerEvent> act) =>
        node?.GetComponent<EventTrigger>().RemoveHandler(type, act);

    public static void RemoveEventTriggerHandler(this Component? component, EventTriggerType type, Action<PointerEvent> act) =>
        component?.SceneObject.RemoveEventTriggerHandler(type, act);

    public static void ClearEventTriggerHandler(this Component? component, EventTriggerType type) =>
        component?.GetComponent<EventTrigger>().ClearHandler(type);
}
