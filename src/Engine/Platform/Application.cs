using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;

namespace Vexmoor.Engine;

/// <summary>The running program: its window, its frames and its end. Everything here belongs to the thread that started it.</summary>
public static class Application
{
    private const int RateWhileUnseen = 30;

    private static GameWindow? _window;
    private static volatile bool _quitAsked;

    /// <summary>True when the window is minimised, false when it is back. Frames go on in between, without being drawn.</summary>
    public static event Action<bool>? PauseChanged;

    public static event Action<bool>? FocusChanged;

    /// <summary>Raised once when <see cref="Run"/> ends, while everything still works.</summary>
    public static event Action? Quitting;

    /// <summary>Raised by <see cref="Quit"/>, on its thread, for whoever runs the frames without <see cref="Run"/>.</summary>
    public static event Action? QuitAsked;

    public static event Action? LowMemory;

    public static bool IsStarted { get; private set; }

    public static DisplayMode Mode { get; private set; } = DisplayMode.None;

    public static bool IsPaused { get; private set; }

    public static bool HasFocus { get; private set; } = true;

    /// <summary>The most frames a second. Below 1 none is set, and the display's own rate holds.</summary>
    public static int TargetFrameRate { get; set; } = -1;

    public static string Version { get; } = typeof(Application).Assembly.GetName().Version!.ToString(3);

    /// <summary>None without graphics.</summary>
    internal static GameWindow? Window => _window;

    /// <summary>
    /// Opens the window and hooks input and drawing into the <see cref="FrameLoop"/>. Disposing the answer undoes it.
    /// Throws a <see cref="PlatformException"/> that says what to do when the machine cannot draw.
    /// </summary>
    public static IDisposable Start(ApplicationOptions options)
    {
        if (IsStarted)
        {
            throw new InvalidOperationException("The application is started already.");
        }

        _window = options.Mode == DisplayMode.None ? null : OpenWindow(options);
        IsStarted = true;
        Mode = options.Mode;
        IsPaused = false;
        HasFocus = true;
        _quitAsked = false;
        (int width, int height) = Mode == DisplayMode.Window ? _window!.PixelSize : (options.Width, options.Height);
        Screen.Resize(width, height);
        Input.Reset();
        FrameLoop.Add(FramePhase.Draw, Draw);
        FrameLoop.Add(FramePhase.EndOfFrame, Present);
        return new Session();
    }

    /// <summary>Runs frames until <see cref="Quit"/> is called, the window is closed or the system asks the program to end.</summary>
    public static void Run()
    {
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);
        long due = Stopwatch.GetTimestamp();
        while (!_quitAsked)
        {
            FrameLoop.Step();
            due = WaitForNextFrame(due);
        }

        Guarded.Call(Quitting);
    }

    /// <summary>Lets that much time pass in frames that are not drawn, to reach a later moment quickly.</summary>
    public static void AdvanceUnseen(double seconds)
    {
        bool wasPaused = IsPaused;
        IsPaused = true;
        FrameLoop.Advance(seconds);
        IsPaused = wasPaused;
    }

    /// <summary>One frame of that length that is not drawn.</summary>
    public static void StepUnseen(double seconds)
    {
        (bool wasPaused, IsPaused) = (IsPaused, true);
        FrameLoop.Step(seconds);
        IsPaused = wasPaused;
    }

    /// <summary>Ends <see cref="Run"/> after this frame.</summary>
    public static void Quit()
    {
        _quitAsked = true;
        QuitAsked?.Invoke();
    }

    /// <summary>Opens an http or https address in the system's browser. Anything else could start a program, and is refused.</summary>
    public static bool OpenWebAddress(string address)
    {
        if (!IsWebAddress(address, out Uri? uri))
        {
            Log.Warning($"Not opened, because it is no http or https address: {address}");
            return false;
        }

        return Mode == DisplayMode.Window && SDL3.SDL_OpenURL(uri.AbsoluteUri);
    }

    public static bool IsWebAddress(string address, out Uri uri) =>
        Uri.TryCreate(address, UriKind.Absolute, out uri!) && uri.Scheme is "http" or "https" && uri.Host.Length > 0;

    internal static void SetPaused(bool paused)
    {
        if (paused != IsPaused)
        {
            Raise(PauseChanged, IsPaused = paused);
        }
    }

    internal static void SetFocus(bool focused)
    {
        if (focused == HasFocus)
        {
            return;
        }

        if (!focused)
        {
            Input.Post(InputEvent.ReleaseAll);
        }

        Raise(FocusChanged, HasFocus = focused);
    }

    internal static void ReportLowMemory() => Guarded.Call(LowMemory);

    private static GameWindow OpenWindow(ApplicationOptions options)
    {
        if (options.Mode != DisplayMode.Window)
        {
            return GameWindow.Open(options);
        }

        GameWindow window;
        Task warmUp = WarmUp.Start();
        try
        {
            window = GameWindow.Open(options);
        }
        finally
        {
            warmUp.Wait();
        }

        window.Appear();
        return window;
    }

    // A second signal still ends a program that hangs.
    private static void QuitInOrder(PosixSignalContext signal)
    {
        signal.Cancel = !_quitAsked;
        Quit();
    }

    private static void Raise(Action<bool>? handlers, bool value)
    {
        foreach (Action<bool> handler in Delegate.EnumerateInvocationList(handlers))
        {
            Guarded.Call(() => handler(value));
        }
    }

    private static void Draw()
    {
        if (!IsPaused)
        {
            SceneRenderer.DrawFrame();
        }
    }

    private static void Present()
    {
        if (Mode == DisplayMode.Window && !IsPaused)
        {
            _window!.Show(Screen.Target);
        }
    }

    private static long WaitForNextFrame(long lastDue)
    {
        int rate = IsPaused ? RateWhileUnseen : TargetFrameRate >= 1 ? TargetFrameRate : _window?.RefreshRate ?? RateWhileUnseen;
        long now = Stopwatch.GetTimestamp();
        long due = lastDue + (Stopwatch.Frequency / rate);

        // With vertical sync limiting the rate already, an extra wait would sometimes miss a refresh.
        if (due <= now || (!IsPaused && _window is { WaitsForDisplay: true } && rate >= _window.RefreshRate && IsNear(due, now, rate)))
        {
            return now;
        }

        // A precise wait ends by spinning, which is only worth it when frames are drawn.
        ulong nanoseconds = (ulong)Stopwatch.GetElapsedTime(now, due).Ticks * TimeSpan.NanosecondsPerTick;
        if (IsPaused || _window is null)
        {
            SDL3.SDL_DelayNS(nanoseconds);
        }
        else
        {
            SDL3.SDL_DelayPrecise(nanoseconds);
        }

        return due;
    }

    private static bool IsNear(long due, long now, int rate) => due - now < Stopwatch.Frequency / rate / 4;

    private sealed class Session : IDisposable
    {
        private bool _disposed;

        public void Dispose()
        {
            if (_disposed)
            {
                return;
            }

            _disposed = true;
            FrameLoop.Remove(FramePhase.Draw, Draw);
            FrameLoop.Remove(FramePhase.EndOfFrame, Present);
            _window?.Dispose();
            _window = null;
            IsStarted = false;
            Mode = DisplayMode.None;
        }
    }
}
