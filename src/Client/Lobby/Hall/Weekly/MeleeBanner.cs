namespace Vexmoor.Client;

/// <summary>The head of the weekly game's popups: its picture, sign, name and story.</summary>
public sealed class MeleeBanner : Component
{
    public Image Bg = null!;
    public Image RuleIcon = null!;
    public Text MeleeThemeText = null!;
    public Text BackstoryText = null!;

    /// <summary>The week's first award; none when there is no such item.</summary>
    public static GoodsData? AwardOf(MeleeData data) =>
        data.Awards is [var award, ..] ? GoodsData.Create(award.Id, (int)award.Count) : null;

    /// <param name="picture">1 for the announcement, 2 for the task.</param>
    public void Show(MeleeData data, int picture)
    {
        Bg.Sprite = UIAtlasManager.Instance.LoadSprite($"MeleePopup_{data.Rule}_{picture}");
        RuleIcon.Sprite = UIAtlasManager.Instance.LoadSprite($"MeleeIcon_{data.Rule}");
        MeleeThemeText.Key = $"MeleeTaskRule_{data.Rule}_Title";
        BackstoryText.Key = $"MeleeTaskRule_{data.Rule}_Backstory";
    }
}
