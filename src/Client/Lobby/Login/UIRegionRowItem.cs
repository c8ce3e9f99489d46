namespace Vexmoor.Client;

/// <summary>A row of <see cref="RegionsView"/>. Rows are reused, so the pick is the window's and not the row's.</summary>
public sealed class UIRegionRowItem : Component, IScrollViewFillItem
{
    public Text TxtRegionName = null!;
    public SceneObject ObjRecommended = null!;
    public SceneObject ObjRecently = null!;
    public SceneObject ObjSelected = null!;

    public string SelectRegion { get; private set; } = "";

    public void SetFillParam(object? p, int idx)
    {
        SelectRegion = $"{p}";
        TxtRegionName.Value = RegionsView.DisplayName(SelectRegion);
        ObjRecommended.SetActive(SelectRegion == LoginState.Instance.RecommendRegion);
        ObjRecently.SetActive(SelectRegion == LoginState.Instance.SelectRegionName);
        ObjSelected.SetActive(SelectRegion == RegionsView.Instance.ChosenRegion);
    }

    public void OnClickCell() => RegionsView.Instance.ChosenRegion = SelectRegion;
}
