namespace Vexmoor.Client;

/// <summary>
/// Turns the first pointer into presses, clicks, long presses, drags and double clicks. A press belongs to one registered screen element
/// or scene object under it: the one of the highest priority, and of those the topmost.
/// </summary>
[AutoCreateSingleton]
public sealed partial class InputListenerManager : MonoSingleton<InputListenerManager>
{
    private const int MostSceneHits = 64;

    private static readonly PriorityType[] PrioritySort =
        [PriorityType.UITigger, PriorityType.UI, PriorityType.UIBase, PriorityType.SceneTop, PriorityType.SceneTrigger,
            PriorityType.SceneObj];

    private readonly OrderedDictionary<Type, InputListener> _typeListeners = [];
    private readonly Dictionary<SceneObject, InputListener> _objectListeners = [];
    private readonly OrderedDictionary<SceneObject, InputListener> _selectListeners = [];
    private readonly List<SceneObject> _ignoreList = [];
    private readonly List<SceneObject> _candidates = [];
    private readonly RaycastHit[] _sceneHits = new RaycastHit[MostSceneHits];
    private Action? _touchDownEvents;
    private Action? _touchUpEvents;
    private bool _isFreshRegisterInfo;

    public enum PriorityType
    {
        None = 0,
        SceneObj = 1,
        SceneTrigger = 2,
        SceneTop = 3,
        UIBase = 9,
        UI = 10,
        UITigger = 11,
    }

    /// <summary>In pixels.</summary>
    public Vector2 CurrentPressPos => Input.Primary.Position;

    private static InputListenerManager? Existing => HasInstance ? Instance : null;

    /// <summary>Replaces an earlier registration of the object.</summary>
    public static void RegisterInputEvent(SceneObject? target, InputCallback callback, PriorityType priority = PriorityType.UI)
    {
        if (target is { IsAlive: true })
        {
            Instance._objectListeners[target] = new InputListener(callback, priority);
            Instance._isFreshRegisterInfo = true;
        }
    }

    /// <summary>For every object with a component of that class.</summary>
    public static void RegisterInputEvent(Type target, InputCallback callback, PriorityType priority = PriorityType.UI) =>
        Instance._typeListeners[target] = new InputListener(callback, priority);

    /// <summary>For a screen element that wants to hear a pressed pointer enter and leave it.</summary>
    public static void RegisterSelectEvent(SceneObject? target, InputCallback callback)
    {
        if (target is { IsAlive: true })
        {
            Instance._selectListeners[target] = new InputListener(callback);
            Instance._isFreshRegisterInfo = true;
        }
    }

    public static void UnInputRegister(SceneObject? target)
    {
        if (target != null)
        {
            Existing?._objectListeners.Remove(target);
        }
    }

    public static void UnInputRegister(Type target) => Existing?._typeListeners.Remove(target);

    public static void UnSelectRegister(SceneObject? target)
    {
        if (target != null)
        {
            Existing?._selectListeners.Remove(target);
        }
    }

    /// <summary>Whether a press on the object is heard, by its own registration or by that of one of its components' classes.</summary>
    public static bool HasListener(SceneObject target)
    {
        if (Existing is not { } manager)
        {
            return false;
        }

        foreach (Component component in target.Components)
        {
            if (component is not UIInputBlock && manager._typeListeners.ContainsKey(component.GetType()))
            {
                return true;
            }
        }

        return manager._objectListeners.ContainsKey(target);
    }

    /// <summary>For every press, wherever it is. A callback is listed once.</summary>
    public static void RegisterTouchDownEvent(Action? callback) => AddOnce(ref Instance._touchDownEvents, callback);

    public static void RegisterTouchUpEvent(Action? callback) => AddOnce(ref Instance._touchUpEvents, callback);

    public static void UnRegisterTouchDownEvent(Action? callback) => Existing?._touchDownEvents -= callback;

    public static void UnRegisterTouchUpEvent(Action? callback) => Existing?._touchUpEvents -= callback;

    /// <summary>Leaves the object out of <see cref="GetSelectObject"/>.</summary>
    public static void RegisterIgnoreObject(SceneObject? obj)
    {
        if (obj != null)
        {
            Instance._ignoreList.Add(obj);
        }
    }

    public static void UnRegisterIgnoreObject(SceneObject? obj) => Existing?._ignoreList.Remove(obj!);

    public override void Initialize()
    {
        _threshold = UISystem.Instance.DragThresh;
        RegisterInputEvent(typeof(UIInputBlock), new InputCallback(), PriorityType.UI);
    }

    /// <summary>
    /// What lies under the pointer and has a component of one of these classes, the earlier class first. Registrations play no part.
    /// </summary>
    public SceneObject? GetSelectObject(params ReadOnlySpan<Type> types)
    {
        CollectScreenHits();
        foreach (Type type in types)
        {
            if (TouchRaycaster.RayCast(type, Layers.AllMask) is { } found)
            {
                _candidates.Add(found);
            }
        }

        foreach (SceneObject ignored in _ignoreList)
        {
            _candidates.Remove(ignored);
        }

        foreach (Type type in types)
        {
            foreach (SceneObject candidate in _candidates)
            {
                if (candidate.GetComponent(type) != null)
                {
                    return candidate;
                }
            }
        }

        return null;
    }

    public Vector3 GetInputMouseWorldPos() => UISystem.Instance.UICamera.ScreenToWorldPoint(new Vector3(CurrentPressPos, 0f));

    private static void AddOnce(ref Action? list, Action? callback)
    {
        if (list?.GetInvocationList().Contains(callback) != true)
        {
            list += callback;
        }
    }

    private void CollectScreenHits()
    {
        _candidates.Clear();
        if (EventSystem.Enabled)
        {
            UIRaycast.All(CurrentPressPos, _candidates);
        }
    }

    private ReadOnlySpan<RaycastHit> CastIntoScene() =>
        _sceneHits.AsSpan(0, Camera.Main is { } camera ? Collider.Raycast(camera.ScreenPointToRay(CurrentPressPos), _sceneHits) : 0);

    /// <summary>Leaves all that lies under the pointer in the candidates, the topmost first.</summary>
    private (SceneObject? Target, Type? Type) Select()
    {
        CollectScreenHits();
        foreach (RaycastHit hit in CastIntoScene())
        {
            _candidates.Add(hit.Collider.SceneObject);
        }

        foreach (PriorityType priority in PrioritySort)
        {
            foreach (SceneObject candidate in _candidates)
            {
                Type? type = RegisteredTypeOf(candidate, priority);
                if (type != null || _objectListeners.GetValueOrDefault(candidate)?.Priority == priority)
                {
                    return (candidate, type);
                }
            }
        }

        return default;
    }

    private Type? RegisteredTypeOf(SceneObject candidate, PriorityType priority)
    {
        foreach ((Type type, InputListener listener) in _typeListeners)
        {
            if (listener.Priority == priority && candidate.GetComponent(type) != null)
            {
                return type;
            }
        }

        return null;
    }

    private void ForgetDestroyed()
    {
        _isFreshRegisterInfo = false;
        foreach (SceneObject target in _objectListeners.Keys.Concat(_selectListeners.Keys)
            .Where(static target => !target.IsAlive).ToArray())
        {
            _objectListeners.Remove(target);
            _selectListeners.Remove(target);
        }
    }
}
