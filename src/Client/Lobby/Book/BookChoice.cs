namespace Vexmoor.Client;

/// <summary>One of several buttons of which one is chosen: a chapter, a tab of the guide, a step of the trail, a star.</summary>
[NeedsRect]
public sealed class BookChoice : Component
{
    public SceneObject Chip = null!;
    public Text Label = null!;
    public Image? Sign;
    public Color ChosenColor = Color.White;
    public Color OtherColor = Color.White;

    private Action? _choose;

    public void InitUI(string label, bool isChosen, Action choose)
    {
        _choose = choose;
        Chip.SetActive(isChosen);
        Label.Value = label;
        Label.Color = isChosen ? ChosenColor : OtherColor;
        Sign?.Color = Label.Color;
    }

    public void OnBtnClick() => _choose?.Invoke();
}
