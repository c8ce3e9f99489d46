using System.Runtime.InteropServices;

namespace Vexmoor.Simulation;

/// <summary>
/// The sequences that no board of the thread is running, with their clips still bound. Which one a board gets differs from client to client,
/// so nothing of one run may show in the next.
/// </summary>
internal static class FunctionSeqPool
{
    [field: ThreadStatic]
    private static Dictionary<FunctionSeqRes, FunctionSeq> FirstFree => field ??= [];

    public static FunctionSeq Alloc(FunctionSeqRes res)
    {
        ref FunctionSeq first = ref FirstFreeOf(res);
        FunctionSeq sequence = first ?? new FunctionSeq(res);
        first = sequence.NextFree;
        return sequence;
    }

    public static void Recycle(FunctionSeq sequence)
    {
        ref FunctionSeq first = ref FirstFreeOf(sequence.Res);
        sequence.PoolVersion++;
        sequence.NextFree = first;
        first = sequence;
    }

    /// <summary>Makes some ahead of the first fight that runs them.</summary>
    public static void Reserve(FunctionSeqRes res, int count)
    {
        for (int i = 0; i < count; i++)
        {
            Recycle(new FunctionSeq(res));
        }
    }

    public static void Clear() => FirstFree.Clear();

    private static ref FunctionSeq FirstFreeOf(FunctionSeqRes res) => ref CollectionsMarshal.GetValueRefOrAddDefault(FirstFree, res, out _);
}
