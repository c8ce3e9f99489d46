namespace Vexmoor.Core;

/// <summary>The stable sort of the match: equal elements keep their order, so every client reaches the same one.</summary>
public static class InsertionSorter
{
    /// <summary>The comparison always gets the earlier element first.</summary>
    public static void InsertionSort<T>(this IList<T> list, Comparison<T> comparison)
    {
        for (int i = 1; i < list.Count; i++)
        {
            T? item = list[i];
            int place = i;
            for (; place > 0 && comparison(list[place - 1], item) > 0; place--)
            {
                list[place] = list[place - 1];
            }

            list[place] = item;
        }
    }

    /// <summary>Sorts a range of keys, ascending unless a comparer is given; each value stays with its key.</summary>
    public static void InsertionSort<TKey, TValue>(TKey[] keyAry, TValue[] valAry, int offset, int len, IComparer<TKey>? comparer = null)
    {
        comparer ??= Comparer<TKey>.Default;
        for (int i = offset + 1; i < offset + len; i++)
        {
            for (int j = i; j > offset; j--)
            {
                if (comparer.Compare(keyAry[j], keyAry[j - 1]) < 0)
                {
                    MathUtility.Swap(ref keyAry[j], ref keyAry[j - 1]);
                    MathUtility.Swap(ref valAry[j], ref valAry[j - 1]);
                }
            }
        }
    }
}
