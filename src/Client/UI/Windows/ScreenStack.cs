namespace Vexmoor.Client;

/// <summary>
/// The visible windows that are no popups and name no order of their own. Each has a range of sorting orders, the one shown last
/// the highest, so that effects and inner canvases of one screen never show through the next.
/// </summary>
internal static class ScreenStack
{
    private const int OrdersOfAScreen = 50;

    private static readonly List<Canvas> Screens = [];

    public static void PushToFront(Canvas screen)
    {
        Screens.Remove(screen);
        Screens.Add(screen);
        for (int place = 0; place < Screens.Count; place++)
        {
            Screens[place].SceneObject.ShiftRenderDepth(place * OrdersOfAScreen - Screens[place].SortingOrder, canvasesToo: true);
        }
    }

    public static void Remove(Canvas screen) => Screens.Remove(screen);
}
