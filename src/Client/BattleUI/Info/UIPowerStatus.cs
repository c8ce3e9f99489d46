/*
 * Draws the battery from three separate calls, so that colour, charging sign and filled share can
 * each change without the others.
 */
namespace Vexmoor.Client;

/// <summary>The battery of the device.</summary>
[NeedsRect]
public sealed class UIPowerStatus : Component
{
    public Image Image_BG = null!;
    public Image Image_Value = null!;
    public SceneObject ChargIcon = null!;

    public void SetPowerState(bool isLowPower) => Image_BG.Color = Image_Value.Color = Theme.Color(isLowPower ? "ember" : "text.main");

    public void SetIsCharging(bool isCharging) => ChargIcon.SetActive(isCharging);

    /// <summary>
    /// A level of -1 is clamped to 0 and shows as empty.
    /// </summary>
    public void SetPowerProgress(float level) => Image_Value.FillAmount = Mathf.Clamp01(level);
}
