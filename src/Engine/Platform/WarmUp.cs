namespace Vexmoor.Engine;

/// <summary>
/// Reads what every first picture needs while the main thread waits for the window and its driver.
/// The jobs share no state with each other or with that opening, and the main thread does nothing else until they are done.
/// </summary>
internal static class WarmUp
{
    private const string AtlasPrefix = "atlas/";

    public static Task Start() => Task.WhenAll(Run(Shader.LoadBuiltIn), Run(ReadAtlases), Run(ReadThemeAndFonts));

    private static Task Run(Action job) => Task.Run(() => Guarded.Call(job));

    private static void ReadAtlases()
    {
        foreach (string name in Assets.Names(typeof(Texture2D)).Where(name => name.StartsWith(AtlasPrefix, StringComparison.Ordinal)))
        {
            Assets.Load<Texture2D>(name);
        }
    }

    private static void ReadThemeAndFonts()
    {
        var layout = new TextLayout();
        foreach (string style in Theme.StyleNames)
        {
            layout.Build("0", new TextSettings(1, Theme.Style(style).Weight), Vector2.PositiveInfinity);
        }
    }
}
