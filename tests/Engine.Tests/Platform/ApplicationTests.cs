/*
 * Checks what the engine takes from or gives to the system around it: web addresses, language
 * numbers, the run loop without a display, and the device id. The run loop test starts a real
 * application and lets a failing video end it; the others call a single function and need no
 * application.
 */
namespace Vexmoor.Engine.Tests;

public sealed class ApplicationTests
{
    /// <summary>
    /// Only http and https pass, in either case. Paths, options, other schemes and empty text are
    /// refused, so they cannot reach the system as something to open.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("HTTP://example.com", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("--help", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void OnlyWebAddressesAreOpened(string address, bool opened) => Assert.Equal(opened, Application.IsWebAddress(address, out _));

    /// <summary>
    /// The numbers are fixed values, so reordering the enum would break them. Chinese depends on
    /// the country, 40 for CN and 41 for TW, and an unknown language gives 42.
    /// </summary>
    [Theory]
    [InlineData("en", "US", 10)]
    [InlineData("ja", null, 22)]
    [InlineData("vi", "VN", 39)]
    [InlineData("zh", "CN", 40)]
    [InlineData("zh", "TW", 41)]
    [InlineData("xx", null, 42)]
    public void LanguagesHaveTheirStoredNumbers(string language, string? country, int number)
    {
        Assert.Equal(number, (int)SystemLanguages.FromLocale(language, country));
    }

    [Fact]
    public void WithoutGraphicsFramesRunUntilQuit()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        using var log = new LogCapture();
        new SceneObject("Camera").AddComponent<Camera>();
        VideoPlayer video = new SceneObject("Video").AddComponent<VideoPlayer>();
        var calls = new List<string>();
        // A named function, because the event is static and the very same handler has to be
        // removed again below.
        void NoteQuit() => calls.Add("quit");
        Application.Quitting += NoteQuit;
        video.Failed += _ =>
        {
            calls.Add("failed");
            Application.Quit();
        };

        video.Prepare();
        // Noted before Run, so the expected order shows that Prepare does not report its failure
        // on the spot but during the frames. The handler then quits, which ends Run.
        calls.Add("prepared");
        Application.Run();
        Application.Quitting -= NoteQuit;
        Scene.Clear();

        Assert.Equal(["prepared", "failed", "quit"], calls);
        Assert.Empty(log.Entries);
    }

    [Fact]
    public void TheDeviceKeepsItsIdAndReplacesADamagedOne()
    {
        string path = Path.GetTempFileName();
        File.WriteAllText(path, "damaged");
        // The file exists but holds no valid id, so a new one of 32 characters is drawn. The
        // second load must return the same, which proves it was written back.
        string id = Device.LoadOrDrawId(path);
        Assert.Equal((32, id), (id.Length, Device.LoadOrDrawId(path)));
        File.Delete(path);
    }
}
