/*
 * Fills an item card. Show sets the picture, texts and quality look but leaves selection, price
 * and discount as they were, so whoever reuses a card must set those too. The price ticket has
 * three contents, a number, a text or an owned mark, and all of them pass through the ShowPrice
 * that takes a string.
 */
namespace Vexmoor.Client;

/// <summary>The run-time side of "Widgets/Items/Card".</summary>
public sealed class CardView : Component
{
    public Image Ground = null!;
    public Image Picture = null!;
    public Image Pennant = null!;
    public Text Label = null!;
    public Text Note = null!;
    public SceneObject Selected = null!;
    public SceneObject PriceTicket = null!;
    public Image Coin = null!;
    public Text Price = null!;
    public SceneObject Discount = null!;
    public Text DiscountLabel = null!;

    [Runtime]
    public bool IsSelected { get => Selected.ActiveSelf; set => Selected.SetActive(value); }

    /// <summary><paramref name="quality"/> is 0 to 4.</summary>
    public void Show(Sprite? picture, int quality, string label, string note = "")
    {
        Ground.Sprite = QualityLook.Card(quality);
        Pennant.Sprite = QualityLook.Pennant(quality);
        Picture.Sprite = picture;
        Label.Value = label;
        Note.Value = note;
        Note.Color = QualityLook.TextColor(quality);
    }

    public void ShowPrice(Sprite? coin, long price, bool isAffordable = true) => ShowPrice(coin, NumberText.Exact(price), isAffordable);

    /// <summary>For a price in words or in real money, which needs no coin.</summary>
    public void ShowPrice(Sprite? coin, string price, bool isAffordable = true)
    {
        PriceTicket.SetActive(true);
        // A null coin hides the whole object, and the next call with a coin brings it back.
        Coin.SceneObject.SetActive(coin != null);
        Coin.Sprite = coin;
        // Clears the tint that ShowOwned may have left on the same image.
        Coin.Color = Color.White;
        Price.Value = price;
        Price.Color = Theme.Color(isAffordable ? "text.onPaper" : "ember.700");
    }

    /// <summary>A check in place of the price.</summary>
    public void ShowOwned()
    {
        // This has to come first: it turns the ticket on, whitens the coin and blanks the text,
        // and the next two lines then override the colour and the text.
        ShowPrice(Assets.Load<Sprite>("icon/check"), "");
        Coin.Color = Theme.Color("wisp.700");
        Price.Key = "Common_OwnedTag";
    }

    /// <summary>
    /// Coin and text keep their contents, and any ShowPrice or ShowOwned turns the ticket on again.
    /// </summary>
    public void HidePrice() => PriceTicket.SetActive(false);

    /// <summary>An empty label hides the tag.</summary>
    public void ShowDiscount(string? label)
    {
        Discount.SetActive(!string.IsNullOrEmpty(label));
        DiscountLabel.Value = label ?? "";
    }
}
