namespace Vexmoor.Client.Tests;

public sealed class ScrollingCostTests : WindowTest
{
    [Fact]
    public void NotEvenTheFirstScrollPastLongerNamesAndNewLettersAllocates()
    {
        // Letters that no other test has shown: the Cyrillic alphabet, a part of it in each name.
        static string NameOf(int i) => i < 20 ? "Al" : new([.. Enumerable.Range(0, i % 60).Select(letter => (char)('А' + (i + letter) % 64))]);
        static ExampleRanker[] Rankers(Func<int, string> name) =>
            [.. Enumerable.Range(0, 1000).Select(i => new ExampleRanker($"{i}", name(i), "Wisp", $"{i}", null, null, IsOwn: i % 7 == 6))];

        ScrollThrough(Rankers(i => i < 999 ? "Al" : new string('é', 200)));

        Assert.Equal(0, ScrollThrough(Rankers(NameOf)));
    }

    private static long ScrollThrough(ExampleRanker[] rankers)
    {
        UIExampleRanking.Show(rankers, [], []);
        ScrollViewFiller list = UIExampleRanking.Instance.List;
        List<Graphic> graphics = list.SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true);
        void Frame()
        {
            Frames();
            foreach (Graphic graphic in graphics)
                graphic.GetMesh();
        }

        Frame();
        FrameLoop.Advance(0.5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        while (list.EndIdx < rankers.Length)
        {
            list.ScrollView!.Content!.AnchoredPosition += new Vector2(0, 97);
            Frame();
        }

        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        UIExampleRanking.Instance.Close();
        return bytes;
    }
}
