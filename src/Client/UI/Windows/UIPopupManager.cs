namespace Vexmoor.Client;

/// <summary>The stack of visible popups. It numbers their canvases so that the newest is drawn on top.</summary>
[AutoCreateSingleton]
public sealed class UIPopupManager : MonoSingleton<UIPopupManager>, IUpdate
{
    private const int FirstOrder = 1000;

    private readonly List<IUIMenu> _popups = [];
    private readonly Queue<Action> _queuedActions = new();

    /// <summary>From the bottom to the top.</summary>
    public IReadOnlyList<IUIMenu> PopupList => _popups;

    /// <summary>Also true while an action waits to show the next one.</summary>
    public bool HasPopup => _popups.Count > 0 || _queuedActions.Count > 0;

    public void AddPopup(IUIMenu menu)
    {
        Number(menu, NextFreeOrder());
        _popups.Add(menu);
    }

    public void RemovePopup(IUIMenu menu) => _popups.Remove(menu);

    public void PushToFront(IUIMenu menu)
    {
        int place = _popups.LastIndexOf(menu);
        if (place < 0 || place == _popups.Count - 1)
        {
            return;
        }

        _popups.RemoveAt(place);
        _popups.Add(menu);
        for (int order = NextFreeOrder(); place < _popups.Count; place++)
        {
            order = Number(_popups[place], order);
        }
    }

    /// <summary>Runs the action as soon as no popup is open, which may be inside this call.</summary>
    public void WaitAllPopupClose(Action action)
    {
        _queuedActions.Enqueue(action);
        Update();
    }

    public void ClearActions() => _queuedActions.Clear();

    public void Update()
    {
        while (_popups.Count == 0 && _queuedActions.TryDequeue(out Action? action))
        {
            Guarded.Call(action);
        }
    }

    /// <summary>Answers the order after the window's last.</summary>
    private static int Number(IUIMenu menu, int order)
    {
        if (menu.CanvasList is [{ IsAlive: true } first, ..])
        {
            first.SceneObject.ShiftRenderDepth(order - first.SortingOrder, canvasesToo: false);
        }

        foreach (Canvas? canvas in menu.CanvasList)
        {
            canvas?.SortingOrder = order;
            canvas?.PlaneDistance = -order;
            order++;
        }
        return order;
    }

    private int NextFreeOrder()
    {
        int emptySlots = 0;
        for (int popup = _popups.Count - 1; popup >= 0; popup--)
        {
            Canvas?[] canvases = _popups[popup].CanvasList;
            for (int slot = canvases.Length - 1; slot >= 0; slot--, emptySlots++)
            {
                if (canvases[slot] is { IsAlive: true } canvas)
                {
                    return canvas.SortingOrder + 1 + emptySlots;
                }
            }
        }
        return FirstOrder + emptySlots;
    }
}
