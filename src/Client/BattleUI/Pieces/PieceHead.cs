/*
 * Fills the upper part of a tip in two steps. Show writes everything for a newly chosen piece and
 * ends with FreshAttribute; later calls of FreshAttribute alone keep bars, cooldown and figures in
 * step with the fight. Name, stars and skill texts therefore change only through Show.
 */
namespace Vexmoor.Client;

/// <summary>What both tips say of a piece: portrait, name, stars, kind of attack, health, mana, six figures and the skill.</summary>
[NeedsRect]
public sealed class PieceHead : Component
{
    public Image Portrait = null!;
    public Image Image_Head = null!;
    public Text Text_HeroName = null!;
    public Text Text_Location = null!;
    public StarRow StarPoint = null!;
    public UIImageSwitch ImageSwitch_AtkType = null!;
    public AmountBar Health = null!;
    public AmountBar Mana = null!;
    public UITextValueElement UITextValue = null!;
    public SceneObject SkillContent = null!;
    public Image Image_SkillIcon = null!;
    public CooldownCover SkillCooldown = null!;
    public Text Text_SkillName = null!;
    public Text Text_SkillCD = null!;
    public Text Text_SkillDes = null!;

    /// <summary>
    /// The figures last written. Null differs even from figures that are all zero, so the first
    /// comparison after Show fails and the row is written.
    /// </summary>
    private PieceFigures? _figures;

    public void Show(CardShowView view)
    {
        // Only a hero card has a portrait and a skill here; for other pieces both are hidden,
        // while name and stars still come from the view.
        ChessmanCardRes? card = view.IsHero ? view.CardData!.Res : null;
        Portrait.SceneObject.SetActive(card != null);
        Portrait.Sprite = QualityLook.Cell((int)(card?.Quality ?? 0));
        Image_Head.Sprite = card == null ? null : UIBattleHelper.GetHeroIcon(card.CardResId);
        Text_HeroName.Value = view.GetName();
        Text_HeroName.Color = view.NameColor;
        Text_Location.Value = view.ChessmanLocation();
        StarPoint.Count = view.Stars;
        ImageSwitch_AtkType.SetImage(view.IsMelee ? 0 : 1);
        ShowSkill(card?.SkillRes);
        // Forgetting the last figures makes the next call write the row even if the new piece has
        // equal ones.
        _figures = null;
        FreshAttribute(view, glides: false);
    }

    /// <summary>Follows a fight; it answers whether the figures have changed.</summary>
    public bool FreshAttribute(CardShowView view, bool glides)
    {
        Health.Show(view.GetCurHp(), view.GetMaxHp(), glides);
        Mana.Show(view.GetCurMp(), view.GetMaxMp(), glides);
        SkillCooldown.Show(view.ActiveSkill);
        PieceFigures figures = view.Figures;
        // Compares the figures alone: false says nothing of health, mana or cooldown, which were
        // already refreshed above.
        if (figures == _figures)
        {
            return false;
        }

        _figures = figures;
        figures.ShowIn(UITextValue);
        return true;
    }

    private void ShowSkill(SkillRes? skill)
    {
        SkillContent.SetActive(skill != null);
        if (skill == null)
        {
            return;
        }

        Image_SkillIcon.Sprite = UIBattleHelper.GetSkillIcon(skill.GetSkillIconName());
        Text_SkillName.Value = skill.LocalizadName;
        Text_SkillDes.Value = skill.LocalizadDesc2;
        // A pause of 0 gets a text of its own. Otherwise milliseconds become seconds with up to
        // two decimals: 2500 gives "2.5" and 3000 gives "3".
        Text_SkillCD.Value = skill.CdMs == 0
            ? Localization.GetText("UIBattle_Skill_02")
            : Localization.GetText("UIBattle_Skill_01", PieceFigures.Format(skill.CdMs / 1000f, "0.##"));
    }
}
