/*
 * Fills the window from the match's rule number, which picks the picture, the title and the lines
 * of text; a match that is not a melee leaves the window as it was.
 */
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

        MeleeImage.Sprite = IconOf(match.MeleeRule);
        Title.Key = $"MeleeTaskRule_{match.MeleeRule}_Title";
        // Built on the first call only, so a later match reuses the same lines.
        _lines ??= new ViewList<Text>(TextValue);
        _lines.Show(TableTexts.WeeklyRules(match.MeleeRule), static (line, rule) => line.Value = rule);
    }
}
