/*
 * Sets the look of a button: its sprite, label colour, icon and optional price. SetKind and
 * ShowPrice may come in either order, because both end in ColorPrice, which works out the price
 * colour from the current label colour and the last known affordability. OnAuthored looks up the
 * optional parts, and code that uses them must allow for null.
 */
namespace Vexmoor.Client;

public enum ButtonKind
{
    Plate,
    Ticket,
    Paper,
    Danger,
}

/// <summary>The run-time side of "Widgets/Button". Icon and price exist only where the template gave "icon" and "coin".</summary>
public sealed class ButtonView : Component
{
    public Button Button = null!;
    public Text Label = null!;
    public Image? Icon;
    public Image? Coin;
    public Text? Price;

    /// <summary>"l", "m" or "s".</summary>
    public string SpriteSize = "m";

    /// <summary>
    /// Kept so that a later SetKind can recolour the price without being told again.
    /// </summary>
    private bool _isAffordable = true;

    /// <summary>Off: it looks disabled, and a click raises <see cref="Button.OnRefusedClick"/>.</summary>
    [Runtime]
    public bool Interactable { get => Button.Interactable; set => Button.Interactable = value; }

    public void SetKind(ButtonKind kind)
    {
        // Ticket with size "l" loads "btn-ticket-l". SpriteSize is read only here, so set it
        // before the call.
        GetComponent<Image>()!.Sprite = Assets.Load<Sprite>($"btn-{kind}-{SpriteSize}".ToLowerInvariant());
        Label.Color = Theme.Color(kind switch
        {
            ButtonKind.Ticket => "text.onTicket",
            ButtonKind.Paper => "text.onPaper",
            _ => "text.main",
        });
        Icon?.Color = Label.Color;
        ColorPrice();
    }

    /// <summary>Without a coin, the one of the template stays.</summary>
    public void ShowPrice(long price, Sprite? coin = null, bool isAffordable = true)
    {
        if (Coin == null || Price == null)
        {
            throw new InvalidOperationException($"The button '{Name}' has no place for a price. Give it coin=\"candy\" in its template.");
        }

        Coin.SceneObject.SetActive(true);
        Price.SceneObject.SetActive(true);
        // Null keeps the sprite shown now, which may come from an earlier call.
        Coin.Sprite = coin ?? Coin.Sprite;
        Price.Value = NumberText.Exact(price);
        _isAffordable = isAffordable;
        ColorPrice();
    }

    public void HidePrice()
    {
        Coin?.SceneObject.SetActive(false);
        Price?.SceneObject.SetActive(false);
    }

    protected override void OnAuthored()
    {
        // The child objects must be named exactly like these fields, so renaming a field changes
        // what is looked up.
        Icon = Transform.Find(nameof(Icon))?.GetComponent<Image>();
        Coin = Transform.Find(nameof(Coin))?.GetComponent<Image>();
        Price = Transform.Find(nameof(Price))?.GetComponent<Text>();
    }

    private void ColorPrice()
    {
        // The label colour tells the background: "text.main" gets the lighter ember.300 for a
        // price out of reach, ticket and paper labels get ember.700.
        bool isOnDark = Label.Color == Theme.Color("text.main");
        Price?.Color = _isAffordable ? Label.Color : Theme.Color(isOnDark ? "ember.300" : "ember.700");
    }
}
