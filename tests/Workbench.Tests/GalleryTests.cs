namespace Vexmoor.Workbench.Tests;

public class GalleryTests
{
    [Fact]
    public void EveryTemplateOpensWithoutAnErrorAndHasACamera()
    {
        using var home = new ScratchHome();
        using var logged = new LogCapture();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        ContentTypes.Add(typeof(GameServices).Assembly);
        List<string> faults = [];

        // Figures and effects are hundreds of one make each: one for every first letters of a key is enough.
        foreach (Exhibit exhibit in Exhibit.Templates.DistinctBy(exhibit => IsOfASeries(exhibit.Name) ? exhibit.Name[..8] : exhibit.Name))
        {
            exhibit.Open(state: null, seed: 7);
            FrameLoop.Advance(0.05);
            if (Camera.Main is null && Assets.Load<Template>(exhibit.Name)!.Prototype.Transform is not RectTransform)
                faults.Add($"{exhibit.Name}: no camera");
            exhibit.Close();
            faults.AddRange(logged.Entries.Select(entry => $"{exhibit.Name}: {entry.Text} {entry.StackTrace}"));
            logged.Entries.Clear();
        }

        Assert.True(faults is [], string.Join('\n', faults));
    }

    [Theory]
    [InlineData("shot", "widgts")]
    [InlineData("shot", "widgets", "a.png")]
    [InlineData("shot", "widgets", "--out", "")]
    [InlineData("shot", "widgets", "--size", "0x3")]
    public void BadInputIsRefused(params string[] words) => Assert.Equal(2, Program.Main(words));

    private static bool IsOfASeries(string key) => key.Split('/')[0] is "role" or "Effect" or "Bullet";
}
