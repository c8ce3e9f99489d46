/*
 * Keeps one growing array per thread on which nested calls stack their copies, so each PopTo must
 * come in the reverse order of its Push.
 */
namespace Vexmoor.Simulation;

/// <summary>Holds the snapshots of all callback lists that the thread is calling, innermost on top.</summary>
internal static class HandlerStack
{
    [ThreadStatic]
    private static object[] _slots;

    [ThreadStatic]
    private static int _top;

    public static int Push(object[] handlers, int count)
    {
        int start = _top;
        if (start + count > (_slots?.Length ?? 0))
        {
            Array.Resize(ref _slots, Math.Max(256, (start + count) * 2));
        }

        for (int i = 0; i < count; i++)
        {
            _slots[_top++] = handlers[i];
        }

        return start;
    }

    /// <summary>
    /// Reads through the field by index, since a nested Push may have replaced the array in the
    /// meantime.
    /// </summary>
    public static object At(int index) => _slots[index];

    public static void PopTo(int start)
    {
        while (_top > start)
        {
            _slots[--_top] = null;
        }
    }
}
