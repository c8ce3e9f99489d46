namespace Vexmoor.Client;

/// <summary>The levels of a synergy, each with its threshold and what it does.</summary>
[NeedsRect]
public sealed class UIGroupEffectElement : Component
{
    private const int MostLines = 3;

    public Image? Image_Totem;
    public Text Text_Title = null!;

    /// <summary>Says whether it is a race or a profession.</summary>
    public Text? Text_Des;

    /// <summary>For levels that are not reached, and for those that are.</summary>
    public Color[] TipColors = [];

    /// <summary>The hidden line: threshold and description.</summary>
    public UITextValueElement TextValueElement = null!;

    private ViewList<UITextValueElement>? _lines;

    /// <summary>The levels up to <paramref name="activeIndex"/> show as reached.</summary>
    public void FreshView(IdentityRes identity, int activeIndex)
    {
        SceneObject.SetActive(true);
        Image_Totem?.Sprite = UIBattleHelper.GetTotemIcon(identity.ResId);
        Text_Title.Value = identity.LocalizedName;
        Text_Des?.Key = identity.IdentityType == IdentityType.Race ? "picBook_RaceDes" : "picBook_ProfessionDes";
        _lines ??= new ViewList<UITextValueElement>(TextValueElement);
        _lines.Show(Math.Min(MostLines, identity.Effects.Length));
        for (int i = 0; i < _lines.Count; i++)
        {
            _lines[i].SetValue(identity.Effects[i].Num, identity.GetLocalizedEffectDesc2(i));
            _lines[i].Texts[1].Color = TipColors[i <= activeIndex ? 1 : 0];
        }
    }

    public void CloseView() => SceneObject.SetActive(false);
}
