using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Vexmoor.Engine;

/// <summary>The system's window with its OpenGL context; off screen, one that no display shows.</summary>
internal sealed unsafe class GameWindow : IDisposable
{
    private const int OldestMajor = 3;
    private const int OldestMinor = 3;
    private const int SmallestWidth = 480;
    private const int SmallestHeight = 270;
    private const string FullScreenPreference = "FullScreen";

    private readonly SDL_Window* _handle;
    private readonly SDL_GLContextState* _context;

    private GameWindow(SDL_Window* handle, SDL_GLContextState* context)
    {
        _handle = handle;
        _context = context;
        WaitsForDisplay = SDL_GL_SetSwapInterval(1);
        Graphics.Open(name => SDL_GL_GetProcAddress(name));
    }

    public bool WaitsForDisplay { get; }

    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_handle, &width, &height);
            return (width, height);
        }
    }

    public int RefreshRate
    {
        get
        {
            SDL_DisplayMode* mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_handle));
            return mode is not null && mode->refresh_rate >= 1 ? (int)MathF.Round(mode->refresh_rate) : 60;
        }
    }

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(_handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(_handle, value);
    }

    /// <summary>A real one, not one on the screen.</summary>
    public bool HasKeyboard => SDL_HasKeyboard();

    private bool IsMinimised => (SDL_GetWindowFlags(_handle) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    /// <summary>The size in the units in which the system reports places.</summary>
    public Vector2 Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(_handle, &width, &height);
            return new Vector2(Math.Max(width, 1), Math.Max(height, 1));
        }
    }

    public static GameWindow Open(ApplicationOptions options)
    {
        bool offscreen = options.Mode == DisplayMode.Offscreen;
        SetHints(offscreen);

        // The desktop's bar and the volume mixer show it; else they name the runtime's program.
        SDL_SetAppMetadata(options.Title, Application.Version, options.Title);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new PlatformException($"No display could be opened ({SDL_GetError()}). Start the game on a desktop.\n"
                + "无法打开显示器，请在桌面环境中启动游戏。");
        }

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, OldestMajor);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, OldestMinor);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        WindowPlacement place = offscreen ? new WindowPlacement(0, 0, 16, 16) : Place(options, frame: null);
        SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        SDL_Window* handle = SDL_CreateWindow(options.Title, place.Width, place.Height, flags);
        SDL_GLContextState* context = handle is null ? null : SDL_GL_CreateContext(handle);
        if (FindFault(context) is { } reason)
        {
            SDL_GL_DestroyContext(context);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
            throw new PlatformException(
                $"OpenGL {OldestMajor}.{OldestMinor} is not available ({reason}). Update the graphics driver; "
                + "on Linux install libgl1, libegl1 and libgl1-mesa-dri.\n"
                + $"没有可用的 OpenGL {OldestMajor}.{OldestMinor}，请更新显卡驱动；在 Linux 上请安装以上软件包。");
        }

        DisplayErrors.Survive(handle);
        if (!offscreen)
        {
            SDL_SetWindowMinimumSize(handle, Math.Min(SmallestWidth, place.Width), Math.Min(SmallestHeight, place.Height));
            MoveIntoView(handle, options);
        }

        if (options.Icon is { } icon)
        {
            SetIcon(handle, icon);
        }

        return new GameWindow(handle, context);
    }

    /// <summary>Shows the window, which opens hidden, as the player left it: full screen or not.</summary>
    public void Appear()
    {
        if (Preferences.GetInt(FullScreenPreference) != 0)
        {
            IsFullScreen = true;
        }

        SDL_ShowWindow(_handle);
        WindowEvents.AnswerHeldWindow();
    }

    /// <summary>A window that is minimised gives the full screen up only until it is back.</summary>
    public void RememberFullScreen()
    {
        if (!IsMinimised)
        {
            Preferences.SetInt(FullScreenPreference, IsFullScreen ? 1 : 0);
        }
    }

    public void Show(RenderTexture picture)
    {
        (int width, int height) = PixelSize;
        Graphics.BlitToWindow(picture, width, height);
        using RenderStatistics.DriverScope driver = Graphics.Statistics.InDriver();
        SDL_GL_SwapWindow(_handle);
    }

    /// <summary>Starts the system's text input with its candidates beside an area of the screen, or stops it.</summary>
    public void SetTextInput(Rect? area)
    {
        if (area is not { } field)
        {
            SDL_StopTextInput(_handle);
            return;
        }

        Vector2 scale = Size / Screen.Size;
        Vector2 corner = new Vector2(field.X, Screen.Height - field.YMax) * scale;
        Vector2 size = field.Size * scale;
        var rect = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(_handle, &rect, 0);
        if (!SDL_TextInputActive(_handle))
        {
            SDL_StartTextInput(_handle);
        }
    }

    public void Dispose()
    {
        WindowEvents.IgnoreHeldWindow();
        Graphics.Close();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_handle);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Some systems answer with the older context that they have. Before 3.0 there was no question for its version.</summary>
    private static string? FindFault(SDL_GLContextState* context)
    {
        if (context is null)
        {
            return SDL_GetError();
        }

        var gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        int major = 0, minor = 0;
        gl.GetInteger(GLEnum.MajorVersion, &major);
        gl.GetInteger(GLEnum.MinorVersion, &minor);
        return (major, minor).CompareTo((OldestMajor, OldestMinor)) < 0 ? $"the driver has only {gl.GetStringS(StringName.Version)}" : null;
    }

    // Not every desktop lets a window choose its icon, so a failure is no error.
    private static void SetIcon(SDL_Window* window, byte[] png)
    {
        fixed (byte* bytes = png)
        {
            SDL_Surface* picture = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)bytes, (nuint)png.Length), closeio: true);
            SDL_SetWindowIcon(window, picture);
            SDL_DestroySurface(picture);
        }
    }

    private static bool IsUnset(string variable) => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));

    private static void SetHints(bool offscreen)
    {
        if (offscreen)
        {
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen", SDL_HintPriority.SDL_HINT_OVERRIDE);

            // A tool that runs no frame loop must still end on Ctrl+C.
            SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        }
        else
        {
            SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);

            // Without this folder there can be no Wayland session, and looking for one prints an error.
            if (OperatingSystem.IsLinux() && IsUnset("XDG_RUNTIME_DIR") && IsUnset("WAYLAND_DISPLAY") && !IsUnset("DISPLAY"))
            {
                SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");
            }
        }

        // Without an address SDL looks for the session's bus here too, but has one started if there is none. Then it waits for a pipe to
        // close that the game's server may have inherited meanwhile, and the window would never open.
        if (OperatingSystem.IsLinux() && IsUnset("DBUS_SESSION_BUS_ADDRESS"))
        {
            SDL_setenv_unsafe("DBUS_SESSION_BUS_ADDRESS", $"unix:path={Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/bus", 1);
        }

        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
    }

    /// <param name="frame">None while the desktop has not drawn it yet.</param>
    private static WindowPlacement Place(ApplicationOptions options, WindowFrame? frame)
    {
        SDL_DisplayID display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room) || room.w <= 0 || room.h <= 0)
        {
            return new WindowPlacement(0, 0, options.Width, options.Height);
        }

        float scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        return WindowPlacement.Fit(
            options.Width, options.Height, scale, new Rect(room.x, room.y, room.w, room.h), frame ?? WindowFrame.Usual(scale));
    }

    /// <summary>Where the frame is known before the window is shown, nobody else keeps it on the screen.</summary>
    private static void MoveIntoView(SDL_Window* window, ApplicationOptions options)
    {
        int top, left, bottom, right;
        if (SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right) && top > 0)
        {
            WindowPlacement place = Place(options, new WindowFrame(top, left, bottom, right));
            SDL_SetWindowSize(window, place.Width, place.Height);
            SDL_SetWindowPosition(window, place.X, place.Y);
        }
    }
}
