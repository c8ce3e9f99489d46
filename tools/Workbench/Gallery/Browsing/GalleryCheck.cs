namespace Vexmoor.Workbench;

/// <summary>Opens gallery scenes without graphics and collects their faults. The application must have been started.</summary>
public sealed class GalleryCheck : IDisposable
{
    // Nothing is drawn, so a few long frames do.
    private const double FrameSeconds = 0.25;

    private static readonly (int Width, int Height)[] Sizes = [ScreenOptions.UsualSize, (2400, 1080), (1024, 768)];

    private readonly LogCapture _quiet = new();
    private readonly LoggedErrors _errors = new();

    public static GameLanguage[] Languages { get; } = [GameLanguage.English, GameLanguage.Find("zh")!];

    /// <summary>Called while each state is open.</summary>
    public Action? Opened { get; init; }

    /// <summary>The states that a check of all scenes opens; null stands for a scene without any.</summary>
    public static IEnumerable<string?> UsualStates(Exhibit exhibit) =>
        exhibit.States.Take(exhibit.IsSlowToCheck ? 1 : int.MaxValue).DefaultIfEmpty();

    public void Dispose()
    {
        _errors.Dispose();
        _quiet.Dispose();
    }

    /// <summary>One line a fault. The scene is opened once, and the screen then takes each size as a window would.</summary>
    public List<string> Faults(Exhibit exhibit, string? state, GameLanguage language)
    {
        List<(string Fault, string Size)> found = [];
        using var missing = new MissingNames();
        Screen.Resize(Sizes[0].Width, Sizes[0].Height);
        GameServices.Start();
        Localization.Instance.SetLanguage(language.Type);
        try
        {
            GalleryScene scene = exhibit.Open(state);
            RunFrames(1 + (int)Math.Ceiling(scene.SettleSeconds / FrameSeconds));
            Opened?.Invoke();
            found.AddRange(FeelCheck.Faults().Select(fault => (fault, $"{Sizes[0].Width}x{Sizes[0].Height}")));
            foreach ((int width, int height) in scene.IsSampleSheet ? [] : Sizes)
            {
                if (Screen.Size != new Vector2(width, height))
                {
                    Screen.Resize(width, height);
                    RunFrames(2, seconds: 0);
                }

                found.AddRange(ScreenCheck.Faults().Select(fault => (fault, $"{width}x{height}")));
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }

        exhibit.Close();
        string where = $"{exhibit.Name}{(state == null ? "" : $" --state {state}")} --language {language.Code}";
        return
        [
            .. _errors.Take().Distinct().Select(error => $"{where}: {error}"),
            .. found.DistinctBy(one => one.Fault).Select(one => $"{where} --size {one.Size}: {one.Fault}"),
        ];
    }

    private static void RunFrames(int count, double seconds = FrameSeconds)
    {
        for (int i = 0; i < count; i++)
        {
            Application.StepUnseen(seconds);
        }
    }
}
