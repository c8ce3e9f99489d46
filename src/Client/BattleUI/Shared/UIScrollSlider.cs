namespace Vexmoor.Client;

public enum SliderDir
{
    Up,
    Down,
    Left,
    Right,
}

/// <summary>Reports one sideways swipe for each touch of the scroll view on its object, whose content must be the wider.</summary>
public sealed class UIScrollSlider : Component
{
    /// <summary>Swaps left and right, for a listener that comes in from the other side of the screen.</summary>
    public bool IsMirrored;

    private ScrollView? _scrollView;
    private Action<SliderDir>? _callback;
    private bool _isArmed;

    public void Install(Action<SliderDir> callback) => _callback += callback;

    public void UnInstall(Action<SliderDir> callback) => _callback -= callback;

    protected override void OnStart()
    {
        _scrollView = GetComponent<ScrollView>();
        _scrollView?.OnValueChanged.Add(OnMoved);
        Recentre();
        InputListenerManager.RegisterTouchUpEvent(Recentre);
    }

    protected override void OnDestroy()
    {
        InputListenerManager.UnRegisterTouchUpEvent(Recentre);
        _callback = null;
    }

    private void Recentre()
    {
        _scrollView?.NormalizedPosition = new Vector2(0.5f);
        _isArmed = true;
    }

    private void OnMoved(Vector2 position)
    {
        if (!_isArmed || !_scrollView!.IsDragging || position.X is >= 0 and <= 1)
        {
            return;
        }

        _isArmed = false;
        _callback?.Invoke((position.X > 1) != IsMirrored ? SliderDir.Left : SliderDir.Right);
    }
}
