/*
 * Opens the content templates and the gallery scenes in an application started without a display,
 * and checks that the command line refuses bad words. The two gallery tests gather faults in a
 * list and assert once at the end, so a single run reports them all.
 */
namespace Vexmoor.Workbench.Tests;

[FailsOnLoggedErrors]
public class GalleryTests
{
    [Fact]
    public void EveryTemplateOpensWithoutAnErrorAndHasACamera()
    {
        // Disposal runs in reverse order: the application stops first, while the log and its home
        // folder still exist.
        using var home = new ScratchHome();
        using var logged = new LogCapture();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        ContentTypes.Add(typeof(GameServices).Assembly);
        List<string> faults = [];

        // Figures and effects are hundreds of one make each: one for every first letters of a key is enough.
        foreach (Exhibit exhibit in Exhibit.Templates.DistinctBy(exhibit => IsOfASeries(exhibit.Name) ? exhibit.Name[..8] : exhibit.Name))
        {
            exhibit.Open(state: null, seed: 7);
            // A frame has to run before the camera is looked for. Templates rooted in a
            // RectTransform are excused from having one.
            FrameLoop.Advance(0.05);
            if (Camera.Main is null && Assets.Load<Template>(exhibit.Name)!.Prototype.Transform is not RectTransform)
            {
                faults.Add($"{exhibit.Name}: no camera");
            }

            // Closing comes before the log is read, so errors raised by closing count against this
            // exhibit. Clearing the log then keeps them from being blamed on the next.
            exhibit.Close();
            faults.AddRange(logged.Entries.Select(entry => $"{exhibit.Name}: {entry.Text} {entry.StackTrace}"));
            logged.Entries.Clear();
        }

        Assert.True(faults is [], string.Join('\n', faults));
    }

    [Fact]
    public void NoSceneHasAFaultAndEveryWindowAndWidgetStandsInOne()
    {
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        // Filled by the Opened callback while the scenes are checked, inactive components
        // included. It must be complete before the missing types are worked out below.
        HashSet<Type> seen = [];
        using var check = new GalleryCheck
        {
            Opened = () => seen.UnionWith(Scene.Loaded.SelectMany(scene => scene.Roots)
                .SelectMany(root => root.GetComponentsInChildren<Component>(includeInactive: true))
                .Select(component => component.GetType())),
        };

        // English is the longer language nearly everywhere, so the other is tried on the first state of a scene only.
        List<string> faults =
        [
            .. from exhibit in Exhibit.Scenes
               from state in GalleryCheck.UsualStates(exhibit).Index()
               from language in GalleryCheck.Languages.Take(state.Index == 0 && !exhibit.IsSlowToCheck ? int.MaxValue : 1)
               from fault in check.Faults(exhibit, state.Item, language)
               select fault,
        ];

        IEnumerable<Type> windows = typeof(UILink).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(IUIMenu)));
        // A type counts as shown if a seen component is of it or derives from it, or if a gallery
        // scene bears its name: UIPopupRatingScene would excuse UIPopupRating.
        faults.AddRange(TypesIn(typeof(UILink), "src/Client/UI").Union(windows)
            .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsGenericType && !seen.Any(type.IsAssignableFrom))
            .Where(type => !Discovery.TypesOf<GalleryScene>().Any(scene => scene.Name == $"{type.Name}Scene"))
            .Select(type => $"{type.Name} stands in no gallery scene."));
        Assert.True(faults is [], $"'./dev check <scene>' shows these again:\n{string.Join('\n', faults)}");
    }

    /// <summary>
    /// Refused input exits with 2, which keeps it apart from the 1 of a script that fails.
    /// </summary>
    [Theory]
    [InlineData("shot", "widgts")]
    [InlineData("check", "widgts")]
    [InlineData("drive", "no-such-script.txt")]
    [InlineData("shot", "widgets", "a.png")]
    [InlineData("shot", "widgets", "--out", "")]
    [InlineData("shot", "widgets", "--size", "0x3")]
    public void BadInputIsRefused(params string[] words) => Assert.Equal(2, Program.Main(words));

    /// <summary>
    /// Takes type names from source file names, so the source tree must lie two folders above the
    /// content. Files without a type of their name in the neighbour's namespace drop out.
    /// </summary>
    private static IEnumerable<Type> TypesIn(Type neighbour, params string[] folders) =>
        folders.SelectMany(
            folder => Directory.GetFiles(Path.Combine(Assets.ContentFolder, "../..", folder), "*.cs", SearchOption.AllDirectories))
            .Select(file => neighbour.Assembly.GetType($"{neighbour.Namespace}.{Path.GetFileNameWithoutExtension(file)}")).OfType<Type>();

    /// <summary>
    /// The caller cuts such keys to eight characters, so they must be at least that long. "Effect/"
    /// fills seven, which leaves one letter to tell effects apart, while "role/" leaves three.
    /// </summary>
    private static bool IsOfASeries(string key) => key.Split('/')[0] is "role" or "Effect" or "Bullet";
}
