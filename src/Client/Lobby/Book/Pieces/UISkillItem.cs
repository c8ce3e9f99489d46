namespace Vexmoor.Client;

/// <summary>The icon of a piece's skill, which opens the skill's tip. A piece without a skill hides it.</summary>
[NeedsRect]
public sealed class UISkillItem : Component
{
    public Image picSkillIcon = null!;

    private ChessmanCardRes? _piece;

    public void InitUI(ChessmanCardRes piece)
    {
        _piece = piece;
        SceneObject.SetActive(piece.SkillRes != null);
        picSkillIcon.Sprite = piece.SkillRes is { } skill ? UIBattleHelper.GetSkillIcon(skill.GetSkillIconName()) : null;
    }

    public void OnOpenSkillTip() =>
        UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Skill, new BubbleTipViewData(SceneObject, _piece, isSetClickClose: true));
}
