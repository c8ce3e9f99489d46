namespace Vexmoor.Client;

/// <summary>A piece's skill in full: icon, name, pause and what it does.</summary>
[NeedsRect]
public sealed class UIPicSkillItem : Component
{
    public UISkillItem picSkill = null!;
    public Text textSkillName = null!;
    public Text textSkillDes = null!;
    public Text textSkillDes2 = null!;

    public void InitUI(ChessmanCardRes piece)
    {
        picSkill.InitUI(piece);
        textSkillName.Value = piece.SkillRes?.LocalizadName ?? "";
        textSkillDes.Value = piece.localizadSkillCDDes;
        textSkillDes2.Value = piece.SkillRes?.LocalizadDesc2 ?? "";
    }
}
