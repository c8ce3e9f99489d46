namespace Vexmoor.Client;

/// <summary>A tip beside something that was touched. It goes at the next touch or key, and when the screen changes its size.</summary>
public abstract class PassingTip<T> : UIMenu<T>, IUpdate where T : PassingTip<T>
{
    private int _shownInFrame;
    private Vector2 _screenSize;

    public static void Hide() => DestroyInstance();

    public void Update()
    {
        // The back key comes through its handler, so that it does not close the window behind as well.
        if ((Input.AnyWentDown && !Input.BackPressed && Time.FrameCount != _shownInFrame) || Screen.Size != _screenSize)
        {
            Close();
        }
    }

    /// <summary>Shows the tip so that the touch of this frame does not close it.</summary>
    protected static void ShowTip(Action<T> fill) => ShowWith(window =>
    {
        window._shownInFrame = Time.FrameCount;
        window._screenSize = Screen.Size;
        fill(window);
    });

    protected sealed override void OnVisable() => BackKey.Add(Close);

    protected sealed override void OnInvisable() => BackKey.Remove(Close);
}
