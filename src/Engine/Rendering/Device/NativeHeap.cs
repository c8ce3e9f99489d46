using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>The memory that drivers and other native libraries allocate.</summary>
internal static unsafe class NativeHeap
{
    private const int TrimThreshold = -1, MapThreshold = -3, Megabyte = 1 << 20;

    /// <summary>
    /// The software renderer allocates and frees some ten megabytes in each frame. The GNU C library would hand them back to the
    /// system each time, and faulting them in again takes as long as all other work on the triangles.
    /// </summary>
    public static void KeepFreedMemory()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var address))
        {
            return;
        }

        var setOption = (delegate* unmanaged<int, int, int>)address;
        setOption(TrimThreshold, 128 * Megabyte);
        setOption(MapThreshold, 16 * Megabyte);
    }
}
