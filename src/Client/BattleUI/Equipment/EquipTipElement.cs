/*
 * Fills a tip with an item's name, description and direct parts, whose cells are made through a
 * list that is created on the first refresh and kept for later ones.
 */
namespace Vexmoor.Client;

/// <summary>Describes a piece of equipment and shows its parts.</summary>
[BubbleTip(BubbleTipType.Equip)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/EquipTipElement", true)]
public sealed class EquipTipElement : UIBubbleTipElement
{
    public Text Text_Name = null!;
    public Text Text_Des = null!;
    public SceneObject Text_material = null!;
    public RectTransform EquipComposPoint = null!;

    private ViewList<UIEquipElement>? _parts;

    protected override void OnFresh()
    {
        if (ViewData!.Data is not EquipSource { Data: var item })
        {
            return;
        }

        Text_Name.Value = item.Res.LocalizedName;
        Text_Des.Value = item.Res.LocalizedDesc2;
        _parts ??= new ViewList<UIEquipElement>(() => UIEquipElement.Create(EquipComposPoint)!);
        _parts.Show(Composing.PartsOf(item), static (cell, part) => cell.FreshView(new EquipSource(part, EquipSource.State.None)));
        // A part needed twice has two cells. An item without parts has none, and then the heading
        // and the row are both hidden.
        Text_material.SetActive(_parts.Count > 0);
        EquipComposPoint.SceneObject.SetActive(_parts.Count > 0);
    }
}
