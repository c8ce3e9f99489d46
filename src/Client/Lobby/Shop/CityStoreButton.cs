namespace Vexmoor.Client;

/// <summary>The hall's way to the shop.</summary>
public sealed class CityStoreButton : CityCenterButton
{
    protected override void Open() => UIHallShop.OpenUI();
}
