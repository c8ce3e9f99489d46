namespace Vexmoor.Workbench;

/// <summary>A panel that the slider of the cut-out setting narrows, and a button that keeps clear of the device's own cut-out.</summary>
public sealed class NotchScene : WindowScene
{
    protected internal override void Open()
    {
        base.Open();
        Slider slider = Assets.Load<Template>("Gallery/Notch")!.Instantiate().GetComponentInChildren<Slider>()!;
        slider.OnValueChanged.Add(value => GameSettings.Instance.BattleNotchAdjust = value);
        slider.Value = 0.5f;
    }
}
