using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Vexmoor.Engine;

/// <summary>
/// Under X11 a refused request ends the program without a word, even where another program is to blame: one that asks for the clipboard's
/// text and closes its window before the answer. SDL survives that one since September 2026.
/// </summary>
internal static unsafe partial class DisplayErrors
{
    /// <summary>To be called once the window is open, as SDL sets a handler of its own before.</summary>
    public static void Survive()
    {
        if (SDL3.SDL_GetCurrentVideoDriver() == "x11")
        {
            SetHandler(&Report);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Report(nint display, RefusedRequest* request)
    {
        Log.Warning($"The display refused the request {request->Code}.{request->MinorCode}: X error {request->Error}");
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
