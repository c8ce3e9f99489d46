/*
 * Draws one goods card with its selection mark, and passes taps to the action given to InitUI.
 */
namespace Vexmoor.Client;

/// <summary>A card of <see cref="GoodsCards"/>.</summary>
public sealed class UIEggAwardItem : UILink
{
    private Action? _onClick;

    public void InitUI(GoodsData goodsData, bool isChoose, Action actionClick)
    {
        _onClick = actionClick;
        CardView card = GetComponent<CardView>()!;
        // A count above one takes the place of the type text: five of a thing show the amount, a
        // single one its type.
        string kind = goodsData.Count > 1 ? Localization.GetText("Shop_Amount", NumberText.Exact(goodsData.Count)) : goodsData.TypeText();
        card.Show(goodsData.GetSprite(), goodsData.QualityIndex(), goodsData.Name, kind);
        card.IsSelected = isChoose;
        if (goodsData.WouldBeSpare)
        {
            card.ShowOwned();
        }
        else
        {
            card.HidePrice();
        }
    }

    public void OnClick() => _onClick?.Invoke();
}
