/*
 * Draws one ring on a canvas of its own and moves it over the control it is given. Whether the
 * ring is alive is the only record of the walk: Begin creates it, End destroys it, and Surround
 * does nothing without it.
 */
namespace Vexmoor.Engine;

/// <summary>Shows which control has the keyboard, while the player walks them with Tab: until a pointer is pressed.</summary>
internal static class FocusRing
{
    private static RectTransform? _ring;

    public static bool IsWalking => _ring is { IsAlive: true };

    public static void Begin() => _ring = _ring.IfAlive() ?? Create();

    /// <summary>
    /// Destroys the canvas above the ring, and the ring with it.
    /// </summary>
    public static void End() => _ring.IfAlive()?.Parent!.SceneObject.DestroyNow();

    public static void Surround(Selectable? control)
    {
        if (!IsWalking)
        {
            return;
        }

        // Null only hides the ring; the walk goes on.
        _ring!.SceneObject.SetActive(control is not null);
        if (control is not null)
        {
            Rect bounds = control.RectTransform.BoundsIn(_ring.Parent!);
            (_ring.AnchoredPosition, _ring.SizeDelta) = (bounds.Center, bounds.Size);
        }
    }

    private static RectTransform Create()
    {
        Canvas canvas = SceneObject.CreateRect("FocusRing").AddComponent<Canvas>();
        canvas.SortingLayer = SortingLayers.UI;
        canvas.SortingOrder = int.MaxValue;
        // Otherwise the ring could catch clicks meant for the control beneath.
        canvas.ReceivesPointer = false;
        Image ring = SceneObject.CreateRect("Ring", canvas.Transform).AddComponent<Image>();
        ring.Sprite = Assets.Load<Sprite>("focus");
        return ring.RectTransform;
    }
}
