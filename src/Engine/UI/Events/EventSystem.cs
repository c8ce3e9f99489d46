/*
 * Keeps one PointerTracker for each pointer and feeds it the frame's input. Update first ends the
 * trackers whose pointer is gone, then follows the present pointers, and last runs the keyboard,
 * so keys meet the state the pointers left. The mouse tracker stays at index 0, because Mouse
 * reads it there.
 */
namespace Vexmoor.Engine;

/// <summary>Sends the pointers' and the keyboard's input to the UI, at the start of each frame.</summary>
public static class EventSystem
{
    private static readonly List<PointerTracker> _trackers = [new(Pointer.MouseId)];

    /// <summary>Switching it off ends presses and drags without a click.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>Pixels that a pressed pointer must move before it drags.</summary>
    public static int DragThreshold { get; set; } = 10;

    internal static PointerEvent Mouse => _trackers[0].Event;

    public static bool IsPointerOverUI(int pointerId = Pointer.MouseId) => Find(pointerId)?.Event.Hit is { IsAlive: true };

    internal static void Update()
    {
        // Backwards, so that a removal does not shift the entries still to be visited.
        for (int i = _trackers.Count - 1; i >= 0; i--)
        {
            if (!Enabled || !IsPresent(_trackers[i].Event.Id))
            {
                _trackers[i].Leave();
                // A count of 0 at index 0 keeps the mouse tracker.
                _trackers.RemoveRange(i, i == 0 ? 0 : 1);
            }
        }

        // Enabled is read again for each pointer, so switching it off midway stops the rest.
        for (int i = 0; Enabled && i < Input.Pointers.Length; i++)
        {
            Follow(Input.Pointers[i]);
        }

        if (Enabled)
        {
            Keyboard.Update();
        }
    }

    private static void Follow(Pointer pointer)
    {
        PointerTracker? tracker = Find(pointer.Id);
        if (tracker is null)
        {
            _trackers.Add(tracker = new PointerTracker(pointer.Id));
        }

        tracker.Move(pointer.Position);
        if (pointer.WentDown)
        {
            tracker.Press();
        }

        // A quick tap can go down and up in one frame, so this follows the press and does not
        // replace it.
        if (!pointer.IsHeld)
        {
            // False only for a pointer that went up in this frame and was not cancelled.
            tracker.Release(pointer.WasCancelled || !pointer.WentUp);
        }

        if (pointer.IsMouse && Input.Scroll != Vector2.Zero)
        {
            tracker.Scroll(Input.Scroll, Input.ScrollPosition);
        }
    }

    private static bool IsPresent(int pointerId)
    {
        foreach (Pointer pointer in Input.Pointers)
        {
            if (pointer.Id == pointerId)
            {
                return true;
            }
        }

        return false;
    }

    private static PointerTracker? Find(int pointerId)
    {
        foreach (PointerTracker tracker in _trackers)
        {
            if (tracker.Event.Id == pointerId)
            {
                return tracker;
            }
        }

        return null;
    }
}
