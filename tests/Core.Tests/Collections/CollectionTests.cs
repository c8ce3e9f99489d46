/*
 * Checks the collection types and list helpers for what callers rely on: the order after removals,
 * stable sorting, reuse of freed places, and refusals that leave no trace. Most tests run a short
 * sequence whose result can be followed by hand. The queue is instead compared with a plain list
 * through many random operations.
 */
namespace Vexmoor.Core.Tests;

public class CollectionTests
{
    [Fact]
    public void ListRemovalsLeaveTheirKnownOrder()
    {
        var list = new FastList<char>("abcde".ToCharArray());
        // The last element fills the gap and its old place is cleared, which turns "abcde" into
        // "aecd" and a zero character.
        list.FastRemoveAt(1);
        Assert.Equal("aecd\0", string.Concat(list.InnerArray));
        list.RemoveAt(0);
        list.Insert(1, 'x');
        // By now the list holds e, x, c, d. Adding a list to itself must copy just these four and
        // not chase its own growing end.
        list.AddRange(list);
        Assert.Equal("excdexcd", string.Concat(list));
    }

    [Fact]
    public void AListMayChangeWhileItIsWalked()
    {
        FastList<int> list = [1, 2, 3];
        var seen = new List<int>();
        foreach (int item in list)
        {
            seen.Add(item);
            // When 2 is removed during the first round, 3 moves into its place, so the walk goes
            // on with 3. Later calls find nothing.
            list.Remove(2);
        }

        Assert.Equal([1, 3], seen);
    }

    [Fact]
    public void AQueueKeepsItsOrderThroughWrappingAndGrowth()
    {
        var random = new FastRandom();
        // Starting with no room forces the queue to grow, and removals at the front make it wrap.
        var queue = new IndexedQueue<int>(0);
        var model = new List<int>();
        for (int i = 1; i < 2_000; i++)
        {
            // The place can lie outside the content on either side, to cover the handling of bad
            // places as well.
            int place = random.NextInt(-1, model.Count + 2);
            switch (random.NextInt(6))
            {
                case 0:
                    Assert.Equal(model.FirstOrDefault(), queue.Pop());
                    model = [.. model.Skip(1)];
                    break;
                case 1:
                    // The values start at 1 and never repeat, so a bad place gives 0, which the
                    // model does not contain, and both sides must return false.
                    Assert.Equal(model.Remove(model.ElementAtOrDefault(place)), queue.RemoveAt(place));
                    break;
                case 2:
                    Assert.Equal(model.RemoveAll(item => item % 50 == place), queue.RemoveAll(item => item % 50 == place));
                    break;
                default:
                    queue.Insert(place, i);
                    // The queue is expected to move a bad place to the nearest end, as Clamp does
                    // here.
                    model.Insert(Math.Clamp(place, 0, model.Count), i);
                    break;
            }

            Assert.Equal(model, queue.ToArray());
        }
    }

    [Fact]
    public void SortingKeepsEqualElementsInOrder()
    {
        List<string> words = ["3a", "1", "3b", "2"];
        int[] keys = [9, 5, 1, 5, 0];
        char[] values = [.. "ZABCD"];
        // Only the first character is compared, so "3a" and "3b" are equal and must keep their
        // order.
        words.InsertionSort((a, b) => a[0] - b[0]);
        // Places 1 to 4 are sorted by the keys 5, 1, 5, 0, giving D, B, A, C. The 9 at place 0
        // stays in front with its Z.
        InsertionSorter.InsertionSort(keys, values, 1, 4);

        Assert.Equal(["1", "2", "3a", "3b"], words);
        Assert.Equal("ZDBAC", string.Concat(values));
    }

    [Fact]
    public void ASorterReusesItsFrontAndPutsEqualsBehindTheFirstProbe()
    {
        var sorter = new FastSorter<string>((a, b) => a[0] - b[0]);
        Array.ForEach(["4", "1", "6", "2"], sorter.Add);
        Assert.Equal(("1", "2"), (sorter.PopMin(), sorter.PopMin()));
        sorter.Add("5");
        // Two removals leave the offset at 2 with 4 and 6 behind it. For the 5, the 4 moves one
        // place forward, so the offset falls to 1 and the capacity need not grow.
        Assert.Equal((1, 4), (sorter.Offset, sorter.Capacity));
        Array.ForEach(["5b", "5c", "7"], sorter.Add);
        Assert.Equal("7", sorter.PopMax());
        Assert.Equal(["4", "5", "5b", "5c", "6"], Enumerable.Range(0, 5).Select(_ => sorter.PopMin()).ToArray());
    }

    [Fact]
    public void ATwoWayMapRefusesAKnownValueWithoutStoringHalfOfIt()
    {
        var map = new BiDictionary<int, string> { { 1, "p" } };
        Assert.Throws<ArgumentException>(() => map.Add(2, "p"));
        Assert.Throws<ArgumentException>(() => map.Add(1, "q"));
        // The value "q" must be unknown in the reverse direction, although only its key was
        // refused.
        Assert.Equal((1, 1, false), (map.Count, map.GetReversed("p"), map.TryGetValueReversed("q", out _)));
    }

    [Fact]
    public void ABucketReusesTheSlotFreedLast()
    {
        var bucket = new FastBucket<char>();
        var listed = new FastList<char>();
        Array.ForEach([.. "abc"], item => bucket.Add(item));
        // Going straight to slot 6 leaves 3, 4 and 5 free, and y then takes 4. Once b has left
        // slot 1, new items get 1, then 5 and 3, and only then the new slot 7.
        bucket.InsertAt('x', 6);
        bucket.InsertAt('y', 4);
        bucket.Remove('b');

        Assert.Throws<IndexOutOfRangeException>(() => bucket[1]);
        Assert.Equal([1, 5, 3, 7], "defg".Select(bucket.Add).ToArray());
        bucket.Enumerate(listed);
        Assert.Equal(("adcfyexg", 8), (string.Concat(listed), bucket.Count));
    }

    [Fact]
    public void AFixedTableTellsKeysOfOneHashApart()
    {
        var table = new FastDictionary<long, char>();
        // The hash code of a long is its upper half xor its lower half, so 1 and 1L << 32 both
        // give 1. The third key gives int.MaxValue, the largest possible hash.
        Assert.True(table.Add(1, 'a') && table.Add(1L << 32, 'b') && table.Add(int.MinValue + 1L - (1L << 32), 'c'));
        Assert.Equal(('a', 'b'), (table[1], table[1L << 32]));
    }

    [Fact]
    public void IdsComeBackLastInFirstOut()
    {
        var ids = new IdGenerator();
        Assert.Equal([1u, 2, 3], new[] { ids.Get(), ids.Get(), ids.Get() });
        ids.Return(2);
        // The 1 is returned last and so comes out first. With both used up, counting goes on at 4.
        ids.Return(1);
        Assert.Equal([1u, 2, 4], new[] { ids.Get(), ids.Get(), ids.Get() });
    }

    [Fact]
    public void AddingAKnownElementOnlyWarns()
    {
        List<int> list = [1];
        using var log = new LogCapture();
        // The first 2 is new and gets added, which makes the second one known, so there is one
        // warning.
        list.TryAdd([2, 2]);
        Assert.Equal([1, 2], list);
        Assert.Single(log.Entries);
    }
}
