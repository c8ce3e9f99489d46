namespace Vexmoor.Client;

/// <summary>
/// The base of every window. There is at most one of each class; it is made from the template that its
/// <see cref="ResourceConfigAttribute"/> names and destroyed when it closes. It may close or reopen itself in any of its hooks.
/// </summary>
[NeedsRect]
public abstract class UIMenu<T> : PrefabSingleton<T>, IUIMenu
    where T : UIMenu<T>
{
    /// <summary>Sorting orders that a popup keeps free above its canvases, for its effects.</summary>
    private const int SpareOrders = 4;

    /// <summary>Whether the canvases are bound to the UI camera.</summary>
    public bool ScreenCameraMode = true;

    /// <summary>Played each time the window becomes visible.</summary>
    [Names(AudioManager.ClipNames)]
    public string OpenAudio = "";

    private Action? _afterClosing;
    private int _firstFrame;
    private Canvas? _stackedScreen;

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

    /// <summary>A routine that yields this waits for as long as the window exists.</summary>
    public static IWaitable Closed => Wait.Until(static () => !HasInstance);

    /// <summary>While visible, a popup is drawn above all other windows and above the popups shown before it.</summary>
    public bool IsPopup { get; set; }

    /// <summary>All canvases of the template, unless that lists them itself. A template without any gets one on its root.</summary>
    public Canvas?[] CanvasList { get; set; } = [];

    /// <summary>The window if there is one. Never creates it.</summary>
    protected static T? Existing => HasInstance ? Instance : null;

    /// <summary>Popups fade out, and so does any window that came in with the motion of a screen or a popup.</summary>
    protected virtual bool FadesOut => IsPopup
        || SceneObject.GetComponentsInChildren<Motion>(includeInactive: true).Exists(motion => motion.Play is "screenIn" or "popupIn");

    protected bool IsClosing => IsDestroying || SceneObject.IsDestroying;

    /// <summary>Shows the window in front of all others of its kind, popups or screens.</summary>
    public static void ShowPopup()
    {
        Existing?.PushToFront();
        IsVisable = true;
    }

    /// <summary>Destroys the window of this class inside this call.</summary>
    public virtual void Close() => DestroyInstance();

    /// <summary>Brings a visible window in front of the others of its kind, and gives it the back key.</summary>
    public void PushToFront()
    {
        if (!IsActiveAndEnabled)
        {
            return;
        }

        if (IsPopup)
        {
            UIPopupManager.Instance.PushToFront(this);
        }
        else if (_stackedScreen != null)
        {
            ScreenStack.PushToFront(_stackedScreen);
        }

        // Popups that lie over a screen keep the key.
        if (IsPopup || (_stackedScreen != null && UIPopupManager.Instance.PopupList.Count == 0))
        {
            BackKey.PushToFront(Transform);
        }
    }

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
    /// Shows the window in front, then fills it. While the window is closing, this is done with a new one as soon as the old is gone.
    /// </summary>
    protected static void ShowWith(Action<T> fill)
    {
        if (Existing is { IsClosing: true } closing)
        {
            closing.AfterClosing(() => ShowWith(fill));
            return;
        }

        ShowPopup();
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

        CanvasList = [.. SceneObject.GetComponentsInChildren<Canvas>(includeInactive: true), .. new Canvas?[SpareOrders]];
    }

    public sealed override void Initialize()
    {
        UIMenuManager.Add(this);
        if (ScreenCameraMode)
        {
            BindToUICamera();
        }

        GetComponent<Canvas>()?.Fit();
        _stackedScreen = GetComponent<Canvas>() is { SortingOrder: 0 } canvas ? canvas : null;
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
        _firstFrame = Time.FrameCount;
        if (IsPopup)
        {
            UIPopupManager.Instance.AddPopup(this);
        }
        else if (_stackedScreen != null)
        {
            ScreenStack.PushToFront(_stackedScreen);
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

        if (_stackedScreen != null)
        {
            ScreenStack.Remove(_stackedScreen);
        }

        FadeOut();
        OnInvisable();
    }

    protected sealed override void OnDestroy()
    {
        base.OnDestroy();
        Guarded.Call(_afterClosing);
    }

    private void AfterClosing(Action action) => _afterClosing += action;

    // A window that was shown and hidden within one frame was never seen.
    private void FadeOut()
    {
        if (GameServices.IsStarted && Time.FrameCount > _firstFrame && GetComponent<Canvas>() != null && FadesOut)
        {
            Afterimage.Leave(Transform, IsPopup ? "popupOut" : "screenOut");
        }
    }

    private void BindToUICamera()
    {
        SetCamera(UISystem.Instance.UICamera);
        foreach (Canvas? canvas in CanvasList)
        {
            canvas?.PlaneDistance = -canvas.SortingOrder;
        }
    }
}
