/*
 * Parses the theme's values to refuse a faulty file, then hands on the raw bytes of that file and
 * of the fonts, and puts a file of stored glyphs beside each Inter font.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Copies the fonts and the theme's values to where the game looks for them, and paints the commonest glyphs.</summary>
public sealed class ThemeStep : IContentStep
{
    private const string Tokens = "tokens.json";

    public string Name => "theme";

    public IReadOnlyList<string> Inputs => ["fonts", Tokens];

    public void Build(BuildContext context)
    {
        try
        {
            Theme.Load(context.ReadText(Tokens));
        }
        catch (Exception error) when (error is JsonException or ArgumentException or KeyNotFoundException)
        {
            throw new ContentException(Tokens, (int)((error as JsonException)?.LineNumber + 1 ?? 0), error.Message);
        }

        foreach (string file in context.Files("fonts").Append(Tokens))
        {
            context.AddFile(file, context.ReadBytes(file));
        }

        foreach (string font in context.Files("fonts", "Inter-*.ttf"))
        {
            context.AddFile(Path.ChangeExtension(font, StoredGlyphs.Extension),
                BuildContext.Bytes(writer => StoredGlyphs.Write(writer, context.ReadBytes(font))));
        }
    }
}
