namespace Vexmoor.Client;

/// <summary>A window with one panel beside a touched element. It closes with the back key, a press outside the panel, or a resize.</summary>
public abstract class PopupTip<T> : UIMenu<T>, IUpdate
    where T : PopupTip<T>
{
    private bool _isOpeningPress;
    private Vector2 _screenSize = Screen.Size;

    protected abstract RectTransform Panel { get; }

    public static void Hide() => DestroyInstance();

    public void Update()
    {
        _isOpeningPress &= Input.AnyHeld;
        // The back key comes through its handler, so that it does not close the window behind as well.
        if ((Input.AnyHeld && !Input.BackPressed && !_isOpeningPress && !Panel.ContainsScreenPoint(Input.Primary.Position)) || Screen.Size != _screenSize)
        {
            Close();
        }
    }

    protected sealed override void OnVisable() => BackKey.Add(Close);

    protected sealed override void OnInvisable() => BackKey.Remove(Close);

    /// <summary>Shows the filled panel, and answers how far it had to be shifted to stay on the screen.</summary>
    protected Vector2 Place(Vector2 pivot, Vector2 position)
    {
        _isOpeningPress = Input.AnyHeld;
        _screenSize = Screen.Size;
        Panel.SceneObject.SetActive(true);
        Layout.RebuildNow(Panel);
        Panel.Pivot = pivot;
        Panel.Position = position.WithZ(0);
        return TipPlacement.KeepOnScreen(Panel);
    }
}
