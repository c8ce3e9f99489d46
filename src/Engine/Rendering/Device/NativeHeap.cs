using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>The memory that drivers and other native libraries allocate.</summary>
public static unsafe class NativeHeap
{
    private const int TrimThreshold = -1, MapThreshold = -3, Megabyte = 1 << 20;

    /// <summary>Returns the free pages to the system, for when a large scene has gone. Only the GNU C library needs to be told.</summary>
    public static void Trim()
    {
        if (TryFind("malloc_trim", out nint address))
        {
            ((delegate* unmanaged<nuint, int>)address)(0);
        }
    }

    /// <summary>
    /// The software renderer allocates and frees some ten megabytes in each frame. The GNU C library would hand them back to the
    /// system each time, and faulting them in again takes as long as all other work on the triangles.
    /// </summary>
    internal static void KeepFreedMemory()
    {
        if (!TryFind("mallopt", out nint address))
        {
            return;
        }

        var setOption = (delegate* unmanaged<int, int, int>)address;
        setOption(TrimThreshold, 128 * Megabyte);
        setOption(MapThreshold, 16 * Megabyte);
    }

    private static bool TryFind(string function, out nint address)
    {
        address = 0;
        return OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out address);
    }
}
