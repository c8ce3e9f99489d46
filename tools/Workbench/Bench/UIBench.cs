/*
 * Measures three costs of the UI and prints them in one table. Opening times a window of widgets
 * at its very first opening, with its template loaded and with it destroyed. Scrolling moves a
 * ranking list of 1,000 rows to its end and back, and EqualValues sets properties of that same
 * ranking window to what they already are. All three share the running services and windows, so
 * their order counts.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>What a window costs to open, a long list to scroll, and a setter that changes nothing.</summary>
public sealed class UIBench : IBench
{
    private const int Rows = 1000, Openings = 21;

    public string Name => "ui";

    public string Summary => "opening a window and scrolling a long list";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        GameServices.Start();
        // The parts run from left to right. EqualValues uses the ranking window that Scrolling
        // leaves open, so it has to come after it.
        Table.Print([.. Opening(), .. Scrolling(), .. EqualValues()]);
        GameServices.Stop();
    }

    private static string[][] Opening()
    {
        // A player has seen other windows before: the toolkit's code has run and the font is loaded.
        UIPopupDialog.Open1(title: null, "Welcome");
        MadeUpPlayer.LogIn();
        UIRankingScene.Fill(10);
        UIRanking.ShowUI();
        FrameLoop.Advance(0.1);
        UIMenuManager.CloseAll();

        Graphics.Finish();
        // Stays open, because the next two lines measure frames that show it. It is closed by hand
        // after them.
        double first = Open(out int elements, closes: false);
        double firstFrame = FrameCost.OfOne().Milliseconds;
        double laterFrame = FrameCost.Measure().Milliseconds;
        WidgetsWindow.Instance.Close();
        // Opens the window without using the result, so that the warm median starts with code that
        // has already run repeatedly.
        Measure.Run(() => Open(out _));
        double warm = Median(() => Open(out _));
        double cold = Median(() =>
        {
            // Destroying the template makes the next opening load it again. This happens before
            // Open starts its clock, so only the loading is counted.
            Assets.Load<Template>(WidgetsWindow.ResKey!)!.DestroyNow();
            return Open(out _);
        });
        return
        [
            [$"opening a window of {elements} elements, template warm", $"{warm:0.00} ms", "under 8"],
            ["template cold", $"{cold:0.00} ms", "under 40"],
            ["the very first time, with new code, pictures and glyphs", $"{first:0.00} ms"],
            ["  its first frame, drawn to the end; a later one", $"{firstFrame:0.0} ms; {laterFrame:0.0} ms"],
        ];
    }

    /// <summary>
    /// Of 21 sorted times it takes the one at index 10, with ten on either side, so a few slow
    /// openings don't shift the result.
    /// </summary>
    private static double Median(Func<double> measure) =>
        Enumerable.Range(0, Openings).Select(_ => measure()).Order().ElementAt(Openings / 2);

    /// <summary>From the call until the window is laid out, its meshes are built and its pictures decoded.</summary>
    private static double Open(out int elements, bool closes = true)
    {
        long start = Stopwatch.GetTimestamp();
        WidgetsWindow.IsVisable = true;
        SceneObject window = WidgetsWindow.Instance.SceneObject;
        Application.AdvanceUnseen(1.0 / 60);
        List<Graphic> graphics = window.GetComponentsInChildren<Graphic>();
        // Meshes and pictures are asked for here so that their cost falls inside the measured time
        // and not into a later frame. Graphics without a Texture2D are passed over.
        graphics.ForEach(graphic => graphic.GetMesh());
        graphics.ForEach(graphic => (graphic.Texture as Texture2D)?.GetPixel(0, 0));
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        // Counted after the clock is read and before the window closes. It includes inactive
        // elements.
        elements = window.GetComponentsInChildren<Transform>(includeInactive: true).Count;
        if (closes)
        {
            WidgetsWindow.Instance.Close();
        }

        return milliseconds;
    }

    private static string[][] Scrolling()
    {
        UIRankingScene.Fill(Rows);
        UIRanking.ShowUI();
        ScrollView view = UIRanking.Instance.Panle.Find<RankPage>()!.rankView.ScrollView!;
        float way = 0;
        void Scroll()
        {
            // Each frame moves 1.5 / 1,000 of the way. The position starts near 1, reaches 0 when
            // way is 1 and is back at 1 when way is 2, after about 1,334 frames.
            view.NormalizedPosition = new Vector2(0, 1 - Mathf.PingPong(way += 1.5f / Rows, 1));
            FrameLoop.Step(1.0 / 60);
        }

        // Tiny frames, as it is the drawing that takes a software renderer long.
        int height = Screen.MaxHeight;
        Screen.MaxHeight = 32;
        // Lets the new window settle, so that its opening doesn't count as bytes of scrolling.
        FrameLoop.Advance(0.5);
        // Covers this thread only; what other threads allocate isn't seen.
        long before = GC.GetAllocatedBytesForCurrentThread();
        while (way < 2)
        {
            Scroll();
        }

        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        // Way goes on growing past 2 here, and PingPong keeps turning it into a position between 0
        // and 1.
        var cost = FrameCost.Measure(Scroll);
        Screen.MaxHeight = height;
        return
        [
            [$"scrolling {Rows:N0} rows of a new window to the end and back", $"{bytes} bytes", "0"],
            ["own work a frame", $"{cost.OwnMilliseconds:0.00} ms"],
            ["rows that have objects", $"{view.Content!.ChildCount - 1}"],
        ];
    }

    private static IEnumerable<string[]> EqualValues()
    {
        UIRanking window = UIRanking.Instance;
        (Text text, Image image) = (window.UISelfRankItem.Row.textName, window.GetComponentInChildren<Image>()!);
        // A copy with the same characters but a different reference, so the setter has to
        // recognise equal text by its content.
        string words = new string(text.Value.AsSpan());
        Sprite? sprite = image.Sprite;
        Color color = image.Color;
        (string What, Action Set)[] setters =
        [
            ("text", () => text.Value = words),
            ("sprite", () => image.Sprite = sprite),
            ("colour", () => image.Color = color),
            ("flag", () => image.SceneObject.SetActive(true)),
        ];
        foreach ((string what, Action set) in setters)
        {
            Cost cost = Measure.Each(set);
            yield return [$"setting an equal {what}", $"{cost.Nanoseconds:0.0} ns, {cost.Bytes:0} bytes"];
        }
    }

    [ResourceConfig("Gallery/Widgets", false)]
    private sealed class WidgetsWindow : UIMenu<WidgetsWindow>;
}
