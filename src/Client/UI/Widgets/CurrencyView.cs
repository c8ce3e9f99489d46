namespace Vexmoor.Client;

/// <summary>The run-time side of "Widgets/Items/Currency". Set <c>Amount.Value</c>, and it counts there.</summary>
public sealed class CurrencyView : Component
{
    public Image Coin = null!;
    public NumberLabel Amount = null!;
    public Button Add = null!;
}
