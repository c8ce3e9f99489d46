using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>The sources of the content, for what the build leaves out because the game has no use for it.</summary>
internal static class ContentSources
{
    public static string PathOf(string path) => Path.Combine(Assets.ContentFolder, "../../content", path);

    public static JsonElement ReadJson(string path) => JsonSerializer.Deserialize<JsonElement>(File.ReadAllBytes(PathOf(path)));
}
