/*
 * Measures that scrolling a ranking of 1000 players allocates no managed memory on the test's
 * thread, by dragging and by wheel. ScrollThrough fills and opens the ranking, scrolls for 500
 * frames and returns the bytes allocated meanwhile. It runs twice: the first run, with short
 * names, takes the one-time costs, and the second brings longer names and new letters.
 */
namespace Vexmoor.Client.Tests;

public sealed class ScrollingCostTests : WindowTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NotEvenTheFirstScrollPastLongerNamesAndNewLettersAllocates(bool byWheel)
    {
        // No file holds the glyphs of Cyrillic letters.
        static string NameOf(int i) =>
            i < 20 ? "Al" : new([.. Enumerable.Range(0, i % 60).Select(letter => (char)('А' + (i + letter) % 64))]);

        ScrollThrough(_ => "Al", byWheel);

        Assert.Equal(0, ScrollThrough(NameOf, byWheel));
    }

    private static long ScrollThrough(Func<int, string> nameOf, bool byWheel)
    {
        var ranking = new CSRspGetNumRank();
        Logins.LogIn("V500");
        for (int i = 0; i < 1000; i++)
        {
            PlayerInfoManager.Instance.FillPlayerBaseInfo(new() { Id = $"V{i}", UsrName = nameOf(i), HeadPic = 14500 + (uint)i % 6 });
            ranking.Items.Add(new CSDTNumRankItem { Id = $"V{i}", Rank = i + 1, Number = 4000 - 4 * (uint)i });
        }

        RankDataMgr.Instance.Store(ranking);
        UIRanking.ShowUI();
        ScrollViewFiller list = UIRanking.Instance.Panle.Find<RankPage>()!.rankView;
        List<Graphic> graphics = list.SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true);
        void Frame()
        {
            Frames();
            foreach (Graphic graphic in graphics)
            {
                // Asking for the mesh makes the work of building it part of the measured frame.
                graphic.GetMesh();
            }
        }

        Frame();
        FrameLoop.Advance(0.5);
        Vector2 middle = MiddleOf(list);
        Do(InputEvent.Move(middle));
        // Counting starts once the screen has opened and settled, so its setup is left out.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < 500; frame++)
        {
            // Five frames make one drag: press, three moves of 70 units each, and release at 210,
            // so 100 drags in all.
            Input.Post(byWheel ? InputEvent.Scroll(new Vector2(0, -2)) : (frame % 5) switch
            {
                0 => InputEvent.Press(middle),
                4 => InputEvent.Release(middle + new Vector2(0, 210)),
                int step => InputEvent.Move(middle + new Vector2(0, 70 * step)),
            });
            Frame();
        }

        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        // A list that did not move would allocate nothing either, so it must have got past row
        // 100.
        Assert.InRange(list.StartIdx, 100, 1000);
        UIRanking.Instance.Close();
        return bytes;
    }
}
