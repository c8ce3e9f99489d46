/*
 * Shows one piece of equipment in the grid and hands a click on it to the page around it, whose
 * choice decides whether the cell is marked.
 */
namespace Vexmoor.Client;

/// <summary>A cell of the equipment grid.</summary>
[NeedsRect]
public sealed class UIBookEquip : Component, IScrollViewFillItem
{
    public CellView Cell = null!;

    public EquipmentData? Equipment { get; private set; }

    private EquipmentPage? Page => GetComponentInParent<EquipmentPage>();

    public void SetFillParam(object? p, int idx)
    {
        if (p is not EquipmentData equipment)
        {
            return;
        }

        if (equipment != Equipment)
        {
            Equipment = equipment;
            Cell.Show(UIBattleHelper.GetEquipIcon(equipment.ResId), UIEquipElement.QualityOf(equipment));
        }

        // Set on each fill, even for an unchanged piece, since the page's choice can move while
        // the cell keeps its equipment.
        Cell.IsSelected = equipment == Page?.Chosen;
    }

    public void OnChoosEquipClick()
    {
        if (Equipment != null)
        {
            Page?.ShowAllEquip(Equipment);
        }
    }
}
