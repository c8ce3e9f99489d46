namespace Vexmoor.Client;

/// <summary>The special rules of a weekly match.</summary>
[NeedsRect]
public sealed class UIMeleeRuleWindow : Component
{
    public Text Title = null!;
    public Image MeleeImage = null!;

    /// <summary>The hidden line of one rule.</summary>
    public Text TextValue = null!;

    private ViewList<Text>? _lines;

    public static Sprite? IconOf(uint rule) => UIAtlasManager.Instance.LoadSprite($"MeleeIcon_{rule}");

    public void Install(BattleCreateInfo match)
    {
        if (!match.IsMeleeModel)
        {
            return;
        }

        string family = $"MeleeTaskRule_{match.MeleeRule}_";
        MeleeImage.Sprite = IconOf(match.MeleeRule);
        Title.Key = family + "Title";
        List<string> found = [];
        Localization.QueryTextByRegex(family + @"\d+", found);
        List<string> lines = [];
        for (int number = 1; number <= found.Count; number++)
        {
            if (Localization.GetTextSimple(family + number, out string? rule) && rule != "")
            {
                lines.Add($"{number}.{rule}");
            }
        }

        _lines ??= new ViewList<Text>(TextValue);
        _lines.Show(lines, static (line, text) => line.Value = text);
    }
}
