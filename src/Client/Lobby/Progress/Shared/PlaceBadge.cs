namespace Vexmoor.Client;

/// <summary>A place on its tile: gold, silver and bronze for the first three.</summary>
[NeedsRect]
public sealed class PlaceBadge : Component
{
    private static readonly string[][] Metals = [.. new[] { "gold", "silver", "bronze", "off" }
        .Select(metal => new[] { $"synergy.{metal}.0", $"synergy.{metal}.1", metal == "off" ? "text.main" : $"synergy.{metal}.2" })];

    public VerticalGradient Tile = null!;
    public Text textRank = null!;

    /// <summary>Stands for a place that is not final.</summary>
    public SceneObject textOnRank = null!;

    /// <param name="place">From 1.</param>
    /// <param name="text">None for a place that is not final.</param>
    public void Show(int place, string? text)
    {
        string[] colors = Metals[text != null && place is >= 1 and <= 3 ? place - 1 : ^1];
        Tile.Top = Theme.Color(colors[0]);
        Tile.Bottom = Theme.Color(colors[1]);
        textRank.Color = Theme.Color(colors[2]);
        textRank.Value = text ?? "";
        textOnRank.SetActive(text == null);
    }

    public void Show(CampData line) => Show((int)line.Rank + 1, line.PlayerStat.IsDeath ? (line.Rank + 1).ToCachedString() : null);
}
