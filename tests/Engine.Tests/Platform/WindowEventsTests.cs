/*
 * Pushes made-up SDL key events through the real event queue and checks which key strokes reach
 * Input. Report does the whole trip for one event: push, pump, then one frame.
 */
using SDL;

namespace Vexmoor.Engine.Tests;

public sealed class WindowEventsTests : IDisposable
{
    private readonly IDisposable _application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen, 64, 64));

    public void Dispose()
    {
        // Input is static, so keys left in it would reach the next test.
        Input.Reset();
        _application.Dispose();
    }

    [Theory]
    [InlineData(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_LALT)]
    [InlineData(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_RALT)]
    [InlineData(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_MODE)]
    [InlineData(SDL_Keycode.SDLK_KP_ENTER, SDL_Keymod.SDL_KMOD_LALT)]
    public void AltAndEnterPressNothingAlsoWhenAltIsLetGoOfFirst(SDL_Keycode enter, SDL_Keymod alt)
    {
        Report(enter, alt);
        Report(enter, alt, isRepeat: true);
        Report(enter, SDL_Keymod.SDL_KMOD_NONE, isRepeat: true);
        // Strokes hold one frame only, as the later checks show, so this looks at the repeat that
        // came after Alt was let go.
        Assert.Equal(0, Input.Strokes.Length);

        // A fresh press without Alt ends the suppression, and its repeats count again.
        Report(enter, SDL_Keymod.SDL_KMOD_NONE);
        Assert.Equal([new KeyStroke(Key.Enter, KeyModifiers.None, "")], Input.Strokes.ToArray());
        Report(enter, SDL_Keymod.SDL_KMOD_NONE, isRepeat: true);
        Assert.Equal([new KeyStroke(Key.Enter, KeyModifiers.None, "", IsRepeat: true)], Input.Strokes.ToArray());
    }

    private static unsafe void Report(SDL_Keycode key, SDL_Keymod held, bool isRepeat = false)
    {
        SDL_Event report = default;
        report.key.type = SDL_EventType.SDL_EVENT_KEY_DOWN;
        report.key.key = key;
        report.key.mod = held;
        report.key.repeat = isRepeat;
        SDL3.SDL_PushEvent(&report);
        WindowEvents.Pump(Application.Window!);
        FrameLoop.Step(0.01);
    }
}
