using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vexmoor.Engine;

/// <summary>
/// Under X11 a refused request ends the program without a word, even where another program is to blame: one that asks for the clipboard's
/// text and closes its window before the answer. SDL survives that one since September 2026.
/// </summary>
internal static unsafe partial class DisplayErrors
{
    private const int BadWindow = 3;
    private const int BadDrawable = 9;

    private static nuint _ownWindow;

    /// <summary>To be called once the window is open, as SDL sets a handler of its own before.</summary>
    public static void Survive(SDL_Window* window)
    {
        _ownWindow = (nuint)SDL_GetNumberProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        if (_ownWindow != 0)
        {
            SetHandler(&Report);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Report(nint display, RefusedRequest* request)
    {
        Log.Warning($"The display refused the request {request->Code}.{request->MinorCode}: X error {request->Error}");

        // Another program has destroyed the game's window, and nobody could end it any more.
        if (request->Resource == _ownWindow && request->Error is BadWindow or BadDrawable)
        {
            Application.Quit();
        }

        return 0;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetHandler(delegate* unmanaged[Cdecl]<nint, RefusedRequest*, int> handler);

    /// <summary>Xlib's XErrorEvent.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct RefusedRequest
    {
        public int Type;
        public nint Display;
        public nuint Resource;
        public nuint Serial;
        public byte Error;
        public byte Code;
        public byte MinorCode;
    }
}
