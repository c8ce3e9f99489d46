namespace Vexmoor.Simulation;

/// <summary>The logarithms by which attributes sum their factors, so that each comes off exactly and in any order.</summary>
internal static class FactorLog
{
    private const long Least = -(1L << 53);
    private const long Most = (1L << 53) - 1;

    // Cached, as the series takes milliseconds for some factors. The size is fixed because curves keep making new factors.
    [field: ThreadStatic]
    private static (long Factor, long Log)?[] Known => field ??= new (long, long)?[251];

    /// <summary>A negative factor divides by its magnitude.</summary>
    public static long Of(long factor)
    {
        (long Factor, long Log)?[] all = Known;
        ref (long Factor, long Log)? known = ref all[(ulong)factor % (ulong)all.Length];
        if (known?.Factor != factor)
        {
            known = (factor, (factor < 0 ? -1 : 1) * Math.Clamp(FixedMath.FixLog(FixedMath.Abs(factor)), Least, Most));
        }

        return known.Value.Log;
    }
}
