namespace Vexmoor.Client;

/// <summary>
/// The base of every window. There is at most one of each class; it is made from the template that its
/// <see cref="ResourceConfigAttribute"/> names and destroyed when it closes. It may close or reopen itself in any of its hooks.
/// </summary>
[NeedsRect]
public abstract class UIMenu<T> : PrefabSingleton<T>, IUIMenu
    where T : UIMenu<T>
{
    /// <summary>Whether the canvases are bound to the UI camera.</summary>
    public bool ScreenCameraMode = true;

    /// <summary>Played each time the window becomes visible.</summary>
    [Names(AudioManager.ClipNames)]
    public string OpenAudio = "";

    private Action? _afterClosing;

    /// <summary>Showing creates the window if need be; hiding never destroys it.</summary>
    public static bool IsVisable
    {
        get => Existing is { SceneObject: { ActiveSelf: true, IsDestroying: false } };
        set
        {
            if (!value)
            {
                Existing?.SceneObject.SetActive(false);
            }
            else if (Existing is not { } window)
            {
                CreateInstance();
            }
            else if (window.IsClosing)
            {
                window.AfterClosing(CreateInstance);
            }
            else
            {
                window.SceneObject.SetActive(true);
            }
        }
    }

    /// <summary>While visible, a popup is drawn above all other windows and above the popups shown before it.</summary>
    public bool IsPopup { get; set; }

    /// <summary>All canvases of the template, unless that lists them itself. A template without any gets one on its root.</summary>
    public Canvas?[] CanvasList { get; set; } = [];

    /// <summary>The window if there is one. Never creates it.</summary>
    protected static T? Existing => HasInstance ? Instance : null;

    protected bool IsClosing => IsDestroying || SceneObject.IsDestroying;

    /// <summary>Shows the window in front of all other popups.</summary>
    public static void ShowPopup()
    {
        Existing?.PushToFront();
        IsVisable = true;
    }

    /// <summary>Destroys the window of this class inside this call.</summary>
    public virtual void Close() => DestroyInstance();

    public void PushToFront() => UIPopupManager.Instance.PushToFront(this);

    /// <summary>Makes the window fill its parent.</summary>
    public void AdjustToContainer()
    {
        if (Transform is not RectTransform { Parent: not null } rect)
        {
            return;
        }

        rect.Pivot = new Vector2(0.5f);
        rect.Stretch();
        rect.AnchoredPosition3D = Vector3.Zero;
    }

    public void SetCamera(Camera? camera)
    {
        if (camera is not { IsAlive: true })
        {
            return;
        }

        foreach (Canvas? canvas in CanvasList)
        {
            canvas?.Mode = CanvasMode.Screen;
            canvas?.Camera = camera;
        }
    }

    /// <summary>
    /// Shows the window, then fills it. Asked while the window is closing, this is done with a new one as soon as the old is gone.
    /// </summary>
    protected static void ShowWith(Action<T> fill)
    {
        if (Existing is { IsClosing: true } closing)
        {
            closing.AfterClosing(() => ShowWith(fill));
            return;
        }

        IsVisable = true;
        if (Existing is { } window)
        {
            fill(window);
        }
    }

    /// <summary>
    /// Once, before the window is first visible. The components below it have their settings, but their hooks are still to come.
    /// </summary>
    protected virtual void OnInitialize()
    {
    }

    /// <summary>Once, when the window closes, after <see cref="OnInvisable"/>.</summary>
    protected virtual void OnUninitialize()
    {
    }

    protected virtual void OnVisable()
    {
    }

    /// <summary>The window was hidden or is closing.</summary>
    protected virtual void OnInvisable()
    {
    }

    protected override void OnAuthored()
    {
        if (SceneObject.GetComponentsInChildren<Canvas>(includeInactive: true) is [] && Canvas.RootOf(Transform) == null)
        {
            SceneObject.AddComponent<Canvas>();
        }

        CanvasList = [.. SceneObject.GetComponentsInChildren<Canvas>(includeInactive: true)];
    }

    public sealed override void Initialize()
    {
        UIMenuManager.Add(this);
        if (ScreenCameraMode)
        {
            BindToUICamera();
        }

        GetComponent<Canvas>()?.Fit();
        OnInitialize();
    }

    public sealed override void Uninitialize()
    {
        Guarded.Call(OnUninitialize);
        foreach (Canvas? canvas in CanvasList)
        {
            canvas?.Camera = null;
        }

        UIMenuManager.Remove(this);
    }

    protected sealed override void OnEnable()
    {
        if (IsPopup)
        {
            UIPopupManager.Instance.AddPopup(this);
        }

        if (OpenAudio != "")
        {
            UISounds.Play(OpenAudio);
        }

        OnVisable();
    }

    protected sealed override void OnDisable()
    {
        if (IsPopup && UIPopupManager.HasInstance)
        {
            UIPopupManager.Instance.RemovePopup(this);
        }

        OnInvisable();
    }

    protected sealed override void OnDestroy()
    {
        base.OnDestroy();
        Guarded.Call(_afterClosing);
    }

    private void AfterClosing(Action action) => _afterClosing += action;

    private void BindToUICamera()
    {
        SetCamera(UISystem.Instance.UICamera);
        foreach (Canvas? canvas in CanvasList)
        {
            canvas?.PlaneDistance = -canvas.SortingOrder;
        }
    }
}
