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
            {
                faults.Add($"{exhibit.Name}: no camera");
            }

            exhibit.Close();
            faults.AddRange(logged.Entries.Select(entry => $"{exhibit.Name}: {entry.Text} {entry.StackTrace}"));
            logged.Entries.Clear();
        }

        Assert.True(faults is [], string.Join('\n', faults));
    }

    [Fact]
    public void EveryComponentOfTheInterfaceStandsInAScene()
    {
        using var home = new ScratchHome();
        using var logged = new LogCapture();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        HashSet<Type> seen = [];
        foreach (Type type in TypesIn(typeof(Exhibit), "tools/Workbench/Gallery/Windows", "tools/Workbench/Gallery/Scene")
            .Where(type => !type.IsAbstract))
        {
            Exhibit exhibit = Exhibit.Find(type.Name[..^"Scene".Length]);
            foreach (string? state in exhibit.States.DefaultIfEmpty())
            {
                exhibit.Open(state, seed: 7);
                FrameLoop.Advance(0.3);
                seen.UnionWith(Scene.Loaded.SelectMany(scene => scene.Roots)
                    .SelectMany(root => root.GetComponentsInChildren<Component>(includeInactive: true))
                    .Select(component => component.GetType()));
                exhibit.Close();
            }
        }

        Assert.Empty(logged.Entries.Select(entry => entry.Text));
        Assert.Empty(TypesIn(typeof(UILink), "src/Client/UI").Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsGenericType)
            .Where(type => !seen.Any(type.IsAssignableFrom)).Select(type => type.Name).ToList());
    }

    [Theory]
    [InlineData("shot", "widgts")]
    [InlineData("shot", "widgets", "a.png")]
    [InlineData("shot", "widgets", "--out", "")]
    [InlineData("shot", "widgets", "--size", "0x3")]
    public void BadInputIsRefused(params string[] words) => Assert.Equal(2, Program.Main(words));

    private static IEnumerable<Type> TypesIn(Type neighbour, params string[] folders) =>
        folders.SelectMany(
            folder => Directory.GetFiles(Path.Combine(Assets.ContentFolder, "../..", folder), "*.cs", SearchOption.AllDirectories))
            .Select(file => neighbour.Assembly.GetType($"{neighbour.Namespace}.{Path.GetFileNameWithoutExtension(file)}")).OfType<Type>();

    private static bool IsOfASeries(string key) => key.Split('/')[0] is "role" or "Effect" or "Bullet";
}
