using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>The sources of the content, for what the build leaves out because the game has no use for it.</summary>
internal static class ContentSources
{
    public static JsonElement ReadJson(string path) =>
        JsonSerializer.Deserialize<JsonElement>(File.ReadAllBytes(Path.Combine(Assets.ContentFolder, "../../content", path)));
}
