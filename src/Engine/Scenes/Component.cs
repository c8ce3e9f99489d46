using System.Collections;

namespace Vexmoor.Engine;

/// <summary>
/// A part of a scene object. Its public fields and read/write properties are what a template sets and a copy takes over,
/// unless marked <see cref="RuntimeAttribute"/>. Both happen before any hook, so setters must not rely on <see cref="OnCreate"/>.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true;

    internal enum Hook
    {
        Create,
        Enable,
        Start,
        Disable,
        Destroy,
        RectChanged,
        ParentChanged,
        ChildrenChanged,
    }

    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    /// <summary>The transform of an object that is a rectangle.</summary>
    public RectTransform RectTransform => (RectTransform)SceneObject.Transform;

    [Runtime]
    public sealed override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            Reconcile();
        }
    }

    /// <summary>True between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    public bool IsActiveAndEnabled { get; private set; }

    /// <summary>True from <see cref="OnCreate"/> on.</summary>
    public bool IsCreated { get; private set; }

    internal bool IsStarted { get; set; }

    internal UpdateLists Listed { get; set; }

    internal int RoutineCount { get; set; }

    public T? GetComponent<T>()
        where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class => SceneObject.GetComponentInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>(bool includeSelf = true)
        where T : class => SceneObject.GetComponentInParent<T>(includeSelf);

    /// <summary>Runs the first step at once. The routine ends when the object is deactivated or this component destroyed.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        Routine? slot = null;
        return StartRoutine(ref slot, steps);
    }

    /// <summary>Stops the routine in <paramref name="slot"/>, even from inside that routine, and starts a new one there.</summary>
    public Routine StartRoutine(ref Routine? slot, IEnumerator steps)
    {
        slot?.Stop();
        Routine routine = slot = new Routine(this, steps);
        routine.Start();
        return routine;
    }

    public void StopAllRoutines() => Routine.StopAll(this);

    /// <summary>Calls after game seconds, also while the object is inactive, unless the component is destroyed first.</summary>
    public void Invoke(Action call, float delay) => TimedCalls.Add(this, call, delay, interval: null);

    public void InvokeRepeating(Action call, float delay, float interval) => TimedCalls.Add(this, call, delay, interval);

    /// <summary>Cancels the timed calls of that method, or all of this component.</summary>
    public void CancelInvoke(Action? call = null) => TimedCalls.Cancel(this, call);

    /// <summary>Runs the pending hooks. Hooks may switch or destroy anything, so the state is read anew after each.</summary>
    internal void Reconcile()
    {
        if (!IsCreated && !IsDestroying && SceneObject is { ActiveInHierarchy: true, IsDestroying: false })
        {
            IsCreated = true;
            Run(Hook.Create);
        }

        bool isOnStage = !IsDestroying && SceneObject is { ActiveInHierarchy: true, IsDestroying: false };
        if (!isOnStage)
        {
            StopAllRoutines();
        }

        if (IsActiveAndEnabled == (_enabled && isOnStage))
        {
            return;
        }

        IsActiveAndEnabled = !IsActiveAndEnabled;
        if (IsActiveAndEnabled)
        {
            Updates.Add(this);
        }

        Run(IsActiveAndEnabled ? Hook.Enable : Hook.Disable);
    }

    internal void Run(Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Create: OnCreate(); break;
                case Hook.Enable: OnEnable(); break;
                case Hook.Start: OnStart(); break;
                case Hook.Disable: OnDisable(); break;
                case Hook.Destroy: OnDestroy(); break;
                case Hook.RectChanged: OnRectChanged(); break;
                case Hook.ParentChanged: OnParentChanged(); break;
                case Hook.ChildrenChanged: OnChildrenChanged(); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    /// <summary>Once, when a template is read and before its values are set: the place to fill settings from the neighbours.</summary>
    protected internal virtual void OnAuthored()
    {
    }

    /// <summary>Once, when the object is first active, whether or not the component is enabled.</summary>
    protected virtual void OnCreate()
    {
    }

    protected virtual void OnEnable()
    {
    }

    /// <summary>Once, after the first enabling and before the first update or late update.</summary>
    protected virtual void OnStart()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>Only for a component whose <see cref="OnCreate"/> has run; after <see cref="OnDisable"/>.</summary>
    protected virtual void OnDestroy()
    {
    }

    /// <summary>The size or pivot of the own rectangle changed. Also while inactive.</summary>
    protected virtual void OnRectChanged()
    {
    }

    /// <summary>The object or one above it got another parent. Also while inactive.</summary>
    protected virtual void OnParentChanged()
    {
    }

    /// <summary>A direct child came, went, changed its place in the order or its own active flag. Also while inactive.</summary>
    protected virtual void OnChildrenChanged()
    {
    }

    protected sealed override void Release()
    {
        if (this is Transform && !SceneObject.IsDestroying)
        {
            SceneObject.DestroyNow();
            return;
        }

        Reconcile();
        if (IsCreated)
        {
            Run(Hook.Destroy);
        }

        SceneObject.Forget(this);
    }
}
