namespace Vexmoor.Client;

/// <summary>The hall's way to the settings.</summary>
public sealed class CitySettingButton : CityCenterButton
{
    protected override void Open() => UISettings.OpenUI(null);
}
