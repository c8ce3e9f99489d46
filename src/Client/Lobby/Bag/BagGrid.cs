namespace Vexmoor.Client;

/// <summary>A place of the bag's grid; a free one has no goods.</summary>
public sealed record BagPlace(GoodsData? Goods, bool IsChosen = false, bool IsNew = false);

/// <summary>The cells of a bag page, filled up with free places: "Lobby/Bag/Grid". Only those in view have objects.</summary>
public sealed class BagGrid : Component, ILateUpdate
{
    private static readonly BagPlace Free = new(Goods: null);

    public ScrollViewFiller List = null!;
    public SceneObject goEmpty = null!;

    private readonly List<BagPlace> _places = [];
    private int _filled;
    private (int Columns, int Rows) _shape;

    /// <summary>With the index of the cell that was touched.</summary>
    public Signal<int> OnChosen { get; } = new();

    /// <summary>With the goods of a cell that has come into view with its "new" mark.</summary>
    public Signal<GoodsData> OnNewShown { get; } = new();

    private (int Columns, int Rows) Shape =>
        (List.Columns, (int)((List.ScrollView!.Viewport.Rect.Height + List.CellSpace) / (List.CellSize + List.CellSpace)));

    public void Show(IEnumerable<BagPlace> places)
    {
        _places.Clear();
        _places.AddRange(places);
        _filled = _places.Count;
        goEmpty.SetActive(_filled == 0);
        FillUp();
    }

    public void LateUpdate()
    {
        if (_shape != Shape)
        {
            FillUp();
        }
    }

    private void FillUp()
    {
        _shape = Shape;
        int rows = _filled == 0 ? 0 : Math.Max(_shape.Rows, (_filled + _shape.Columns - 1) / _shape.Columns);
        _places.RemoveRange(_filled, _places.Count - _filled);
        _places.AddRange(Enumerable.Repeat(Free, rows * _shape.Columns - _filled));
        List.ItemsParams = _places;
        List.RefreshItems();
    }
}
