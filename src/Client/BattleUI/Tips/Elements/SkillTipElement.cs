/*
 * Fills a tip with a skill's name, description and cooldown text, taken either from a bare card
 * resource or from a card on show. Only the second brings an entity, whose attributes can change
 * the cooldown. Data of another kind leaves the earlier texts standing.
 */
namespace Vexmoor.Client;

/// <summary>Explains a piece's skill.</summary>
[BubbleTip(BubbleTipType.Skill)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/SkillTipElement", true)]
public sealed class SkillTipElement : UIBubbleTipElement
{
    public Text Text_Name = null!;
    public Text Text_Des = null!;
    public Text Text_CDDes = null!;

    protected override void OnFresh()
    {
        if (ViewData!.Data is ChessmanCardRes card)
        {
            Show(card, entity: null);
        }
        else if (ViewData.Data is CardShowView { CardData: { } piece } view)
        {
            Show(piece.Res, view.CardEntity);
        }
    }

    /// <summary>The pause of a living piece is the one that it has now.</summary>
    private void Show(ChessmanCardRes card, Entity? entity)
    {
        SkillRes? skill = card.SkillRes;
        Text_Name.Value = skill?.LocalizadName ?? "";
        Text_Des.Value = skill?.LocalizadDesc2 ?? "";
        // The entity's cooldown ratio counts only while its unit lives and it holds this very
        // skill; otherwise the card's fixed text is used, also when there is no skill.
        Text_CDDes.Value = skill != null && entity is { Unit.IsAlive: true } && entity.Skill?.GetSkillById(skill.ResId) != null
            ? card.GetBattleSkillCDDes(FixedMath.FixToFloat(entity.Attr.GetAttrValue(AttrType.SkillCDRatio)))
            : card.localizadSkillCDDes;
    }
}
