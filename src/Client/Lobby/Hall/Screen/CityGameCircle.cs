namespace Vexmoor.Client;

/// <summary>A button that unfolds a list of the game's places on the web. The rows only name them.</summary>
public sealed class CityGameCircle : Component
{
    public RectTransform ButtonClick = null!;
    public RectTransform PnlGameCircleList = null!;
    public UIGameCirclItem PnlGameCirclItem = null!;

    private ViewList<UIGameCirclItem> Rows => field ??= new(PnlGameCirclItem);

    public void SetGameCircleList(IReadOnlyList<(string Label, string Url)> places) =>
        Rows.Show(places.Index(), (row, place) =>
            row.SetItem(place.Item.Label, place.Item.Url, isLast: place.Index == places.Count - 1));

    /// <summary>False when the list is open and the pointer is neither on it nor on its button.</summary>
    public bool CheckMousePosition() => !PnlGameCircleList.SceneObject.ActiveSelf
        || PnlGameCircleList.ContainsScreenPoint(Input.Primary.Position) || ButtonClick.ContainsScreenPoint(Input.Primary.Position);

    public void OnGameCircleListFold() => PnlGameCircleList.SceneObject.SetActive(!PnlGameCircleList.SceneObject.ActiveSelf);

    public void CloseGameCircleList() => PnlGameCircleList.SceneObject.SetActive(false);
}
