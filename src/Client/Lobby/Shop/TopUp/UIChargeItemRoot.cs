/*
 * Spreads one array of packs over the row's cells and hides the cells left over.
 */
namespace Vexmoor.Client;

/// <summary>A row of the top-up screen.</summary>
public sealed class UIChargeItemRoot : UILink, IScrollViewFillItem
{
    public UIChargeItem[] listChargeItem = [];

    private ChargeData[]? _packs;

    public void SetFillParam(object? p, int idx)
    {
        // Arrays compare by reference, so a newly built row is drawn again even if it holds the
        // same packs.
        if (p is not ChargeData[] packs || packs == _packs)
        {
            return;
        }

        _packs = packs;
        foreach ((int place, UIChargeItem cell) in listChargeItem.Index())
        {
            cell.SceneObject.SetActive(place < packs.Length);
            if (place < packs.Length)
            {
                cell.InitUI(packs[place]);
            }
        }
    }
}
