/*
 * Drains the SDL event queue whenever Pump is called and shows each event to three handlers, for
 * application state, pointers and keys, whose event types don't overlap. Input goes on as posted
 * InputEvents, with places turned from the window's top-left origin into screen pixels from the
 * bottom left. A second path is an event watch, which SDL calls while an event is being raised; it
 * runs a whole frame from inside the polling while the system holds the window. Both paths share
 * _isPumping: the watch acts while it is set, and a nested Pump returns at once.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vexmoor.Engine;

/// <summary>Turns what the system reports into input events and changes of the application's state.</summary>
internal static unsafe class WindowEvents
{
    /// <summary>What an exposed window says of itself while it is held.</summary>
    private const int HeldWindow = 1;

    /// <summary>
    /// Set for the whole polling loop, so it also tells OnReport that the main loop is stuck inside
    /// Pump and can't draw by itself.
    /// </summary>
    private static bool _isPumping;

    /// <summary>Does nothing in a frame that runs while another one is still pumping.</summary>
    public static void Pump(GameWindow window)
    {
        // A frame that OnReport runs starts inside SDL_PollEvent below. If its Pump went on, its
        // finally block would clear the flag while the outer loop is still polling, and the next
        // held frame would be refused.
        if (_isPumping)
        {
            return;
        }

        try
        {
            _isPumping = true;
            SDL_Event report;
            while (SDL_PollEvent(&report))
            {
                HandleState(window, report);
                HandlePointers(window, report);
                HandleKeys(window, report);
            }
        }
        finally
        {
            // Cleared even when a handler throws; otherwise each later Pump would return at once
            // and input would stop.
            _isPumping = false;
        }
    }

    /// <summary>
    /// While the player holds the title bar or an edge, some systems keep the pump to themselves, and only ask again and again for a
    /// new picture. The game then runs its frames from there.
    /// </summary>
    public static void AnswerHeldWindow() => SDL_AddEventWatch(&OnReport, 0);

    /// <summary>
    /// SDL finds the watch by callback and user data together, so both must match those given in
    /// AnswerHeldWindow.
    /// </summary>
    public static void IgnoreHeldWindow() => SDL_RemoveEventWatch(&OnReport, 0);

    /// <summary>
    /// SDL calls this from native code when an event is raised, before the event can be polled.
    /// That is why it still runs while SDL_PollEvent does not return.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnReport(nint owner, SDL_Event* report)
    {
        // An exposure outside Pump, or one with another data1 value, needs no frame from here,
        // because the ordinary loop is free to draw it.
        if (_isPumping && report->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && report->window.data1 == HeldWindow)
        {
            // The caller is native code, and an exception that left this method would end the
            // process.
            Guarded.Call(RunHeldFrame);
        }

        // SDL ignores the answer of an event watch; the event stays in the queue either way.
        return true;
    }

    private static void RunHeldFrame()
    {
        (int width, int height) = Application.Window!.PixelSize;
        // The event that reports the new size may still wait in the queue that the outer loop is
        // polling, so the size is read from the window before the frame is drawn.
        Screen.Resize(width, height);
        FrameLoop.Step();
    }

    private static void HandleState(GameWindow window, in SDL_Event report)
    {
        switch (report.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Application.Quit();
                break;
            // Losing a microphone also raises this event; the guard lets through playback devices
            // alone.
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !report.adevice.recording:
                SoundOutput.OnDeviceRemoved();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                (int width, int height) = window.PixelSize;
                Screen.Resize(width, height);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                window.RememberFullScreen();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                Application.SetPaused(true);
                break;
            // A minimized window can come back at its usual size or maximized, so either event
            // ends the pause.
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                Application.SetPaused(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Application.SetFocus(report.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                Application.ReportLowMemory();
                break;
        }
    }

    private static void HandlePointers(GameWindow window, in SDL_Event report)
    {
        switch (report.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Post(InputEvent.Move(ToScreen(new Vector2(report.motion.x, report.motion.y) / window.Size)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                HandleButton(report.button, ToScreen(new Vector2(report.button.x, report.button.y) / window.Size));
                break;
            // A drag goes on outside the window.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !Input.Pointers[0].IsHeld && SDL_GetMouseState(null, null) == 0:
                // Reached with pointer 0 not held and every mouse button up. SDL is asked as well
                // because the right and middle buttons are posted as keys and don't hold a
                // pointer.
                Input.Post(InputEvent.Move(Pointer.OffScreen));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Post(InputEvent.Scroll(new Vector2(report.wheel.x, report.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Input.Post(InputEvent.Press(FingerPlace(report.tfinger), FingerId(report.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Input.Post(InputEvent.Move(FingerPlace(report.tfinger), FingerId(report.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Input.Post(InputEvent.Cancel(FingerId(report.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Input.Post(InputEvent.Release(FingerPlace(report.tfinger), FingerId(report.tfinger)));
                break;
        }
    }

    /// <summary>
    /// The left button acts as a pointer with a place, like a finger. The others become keys
    /// without a place, and those without a name share Key.Other with unmapped keyboard keys.
    /// </summary>
    private static void HandleButton(in SDL_MouseButtonEvent button, Vector2 place)
    {
        if (button.Button == SDLButton.SDL_BUTTON_LEFT)
        {
            Input.Post(button.down ? InputEvent.Press(place) : InputEvent.Release(place));
            return;
        }

        Key key = button.Button switch
        {
            SDLButton.SDL_BUTTON_RIGHT => Key.MouseRight,
            SDLButton.SDL_BUTTON_MIDDLE => Key.MouseMiddle,
            _ => Key.Other,
        };
        Input.Post(button.down ? InputEvent.KeyDown(key) : InputEvent.KeyUp(key));
    }

    private static void HandleKeys(GameWindow window, in SDL_Event report)
    {
        switch (report.Type)
        {
            // Stands before the general key case, so that the Enter of Alt and Enter is not also
            // posted as a press.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsForFullScreen(report.key):
                // The exclusive or flips the mode on the first press and leaves it as it is on
                // repeats, so holding the key doesn't make the window flicker between modes.
                window.IsFullScreen ^= !report.key.repeat;
                break;
            // When Alt is let go of before Enter, the repeats that follow are of a press that the game never had.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !report.key.repeat || Input.IsHeld(ToKey(report.key.key)):
                Input.Post(InputEvent.KeyDown(ToKey(report.key.key), ToModifiers(report.key.mod)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Input.Post(InputEvent.KeyUp(ToKey(report.key.key)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Post(InputEvent.Type(report.text.GetText() ?? ""));
                break;
            // This text is still being composed and may change; the finished text arrives as
            // SDL_EVENT_TEXT_INPUT.
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Post(InputEvent.Compose(report.edit.GetText() ?? ""));
                break;
        }
    }

    /// <summary>F11, or Alt and Enter, as in most games. On many keyboards the right Alt is AltGr.</summary>
    private static bool IsForFullScreen(in SDL_KeyboardEvent key) => key.key == SDL_Keycode.SDLK_F11
        || (ToKey(key.key) == Key.Enter && (key.mod & (SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_MODE)) != 0);

    /// <summary>
    /// Takes a share of the window, not pixels, so window units and screen pixels may differ in
    /// density. With a screen of 1600 by 1200, a share of (0.25, 0.25) becomes (0.25, 0.75) and
    /// then (400, 900).
    /// </summary>
    private static Vector2 ToScreen(Vector2 shareFromTopLeft) => new Vector2(shareFromTopLeft.X, 1 - shareFromTopLeft.Y) * Screen.Size;

    /// <summary>
    /// SDL gives finger places as shares of the window already, so they are not divided by its size
    /// as mouse places are.
    /// </summary>
    private static Vector2 FingerPlace(in SDL_TouchFingerEvent finger) => ToScreen(new Vector2(finger.x, finger.y));

    /// <summary>
    /// Keeps the low 31 bits of a 64-bit id, so the result fits an int and is not negative:
    /// 0x100000007 becomes 7.
    /// </summary>
    private static int FingerId(in SDL_TouchFingerEvent finger) => (int)((ulong)finger.fingerID & int.MaxValue);

    /// <summary>
    /// On macOS the Command key counts as Control, and the Ctrl key itself sets no flag there.
    /// </summary>
    private static KeyModifiers ToModifiers(SDL_Keymod held)
    {
        SDL_Keymod shortcut = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        return ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
            | ((held & shortcut) != 0 ? KeyModifiers.Control : 0)
            | ((held & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);
    }

    /// <summary>
    /// The two ranges need letters and digits to follow each other without gaps in both enums:
    /// SDLK_C is 2 past SDLK_A and becomes Key.A + 2. Both Enter keys give Key.Enter, so Alt with
    /// the keypad's Enter switches full screen too.
    /// </summary>
    private static Key ToKey(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.Digit0 + (int)(code - SDL_Keycode.SDLK_0),
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        _ => Key.Other,
    };
}
