namespace Vexmoor.Client;

/// <summary>The slider of the cut-out setting, with its steps, its figure and its help. The settings screen stores the value.</summary>
public sealed class UINotchSilderSet : Component, ILateUpdate
{
    private const float Step = 0.02f;
    private const float ShownRange = 50;

    public Slider Slider_Notch = null!;
    public Text Text_CurValue = null!;
    public SceneObject Obj_HelpView = null!;
    public Button Button_Help = null!;

    private int _shown = -1;

    public void OnClickAddButton() => Slider_Notch.Value += Step;

    public void OnClickReduceButton() => Slider_Notch.Value -= Step;

    public void LateUpdate()
    {
        // Steps add up to a hair less than whole numbers.
        int shown = (int)(Slider_Notch.Value * ShownRange + 1e-3f);
        if (shown != _shown)
        {
            _shown = shown;
            Text_CurValue.Value = Localization.GetText("Setting_Notch_04", shown);
        }
    }

    protected override void OnStart()
    {
        Obj_HelpView.SetActive(false);
        Button_Help.OnClick.Add(() => Obj_HelpView.SetActive(true));
    }
}
