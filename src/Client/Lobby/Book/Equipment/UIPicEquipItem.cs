namespace Vexmoor.Client;

/// <summary>One piece of equipment in full: picture, name and what it does.</summary>
[NeedsRect]
public sealed class UIPicEquipItem : Component
{
    public CellView picEquip = null!;
    public Text textEquipName = null!;
    public Text textEquipDes = null!;

    public void InitUI(EquipmentData equipment)
    {
        picEquip.Show(UIBattleHelper.GetEquipIcon(equipment.ResId), UIEquipElement.QualityOf(equipment));
        textEquipName.Value = equipment.Res.LocalizedName;
        textEquipDes.Value = equipment.Res.LocalizedDesc2;
    }
}
