/*
 * Plays an offscreen match into a preparation phase, then opens the book's pages one after another
 * and prints the slowest frame after each opening. The rows depend on their order: "pieces"
 * creates the book that later rows reach through its instance, and the last two click items on
 * pages opened just before. The "none" row opens nothing and gives the baseline to compare with.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>What the first opening of each page of the book costs in a match: its slowest frame, without the drawing.</summary>
public sealed class BookBench : IBench
{
    private const int Frames = 30;

    public string Name => "book";

    public string Summary => "the first opening of each page of the book in a match";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        try
        {
            GameServices.Start();
            Boot.Launch();
            WatchedMatch.Load(new MatchSettings(8, 7, false, 0));
            WatchedMatch.SkipTo(4, RoundPhase.Prepare);
            WatchedMatch.RunUntil(() => WatchedMatch.Context.PhaseLastTimeMs > 3000);
            Table.Print(
            [
                ["page", "slowest frame, ms"],
                Measure("none", () => { }),
                Measure("pieces", () => UIBattlePicBook.OpenUI(null)),
                Measure("equipment", () => UIBattlePicBook.Instance.ShowBtn(AttachTab.PicBookBattleEquip)),
                Measure("manual", () => UIBattlePicBook.Instance.ShowBtn(AttachTab.PicGameBattleManual)),
                Measure("guide", () => UIBattlePicBook.Instance.ShowBtn(AttachTab.PicBattleOperation)),
                Measure("line-ups", () => UIBattlePicBook.Instance.ShowBtn(AttachTab.PicBattleChessLineUp)),
                Measure("combinations", () => First<UILineUpItem>().OnBtnClick()),
                Measure("strategy", () => First<UIPicCombinationItem>().OnBtnClick()),
            ]);
            WatchedMatch.Leave();
        }
        finally
        {
            GameServices.Stop();
        }
    }

    /// <summary>
    /// The page opened by the row before must already hold a T, because index 0 is read without a
    /// check.
    /// </summary>
    private static T First<T>()
        where T : Component => UIBattlePicBook.Instance.SceneObject.GetComponentsInChildren<T>()[0];

    /// <summary>
    /// The watch already runs while the page opens, so the first frame's time includes the opening
    /// call. With 12 ms to open and 5 ms for that frame, the first figure is 17 ms; later frames
    /// are timed alone.
    /// </summary>
    private static string[] Measure(string page, Action open)
    {
        var watch = Stopwatch.StartNew();
        open();
        double slowest = 0;
        for (int frame = 0; frame < Frames; frame++)
        {
            Application.AdvanceUnseen(1 / 60.0);
            slowest = Math.Max(slowest, watch.Elapsed.TotalMilliseconds);
            watch.Restart();
        }

        return [page, $"{slowest:0.0}"];
    }
}
