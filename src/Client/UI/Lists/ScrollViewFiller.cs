using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// A list of any length with rows of one size, or a grid of cells, of which only the visible ones have objects.
/// Set <see cref="Template"/> and <see cref="ItemsParams"/>, then call <see cref="RefreshItems"/>.
/// </summary>
public sealed class ScrollViewFiller : Component, ILateUpdate
{
    private static readonly List<string> RowNames = [];

    /// <summary>By default the one on the same object. The list is horizontal if that scrolls sideways.</summary>
    public ScrollView? ScrollView;

    public float CellSize = 100;
    public float CellSpace;

    /// <summary>Rows that are too few to fill the view grow up to this size. At 0 they keep theirs.</summary>
    public float MaxCellSize;

    /// <summary>Above 0 a vertical list is a grid: each parameter gets a cell of this width, as many in a line as fit.</summary>
    public float CellWidth;

    /// <summary>The least gap between the cells of a line. They spread over the whole width.</summary>
    public float CellGap;

    /// <summary>Before the first row and after the last.</summary>
    public float BorderSpace;

    /// <summary>
    /// What rows are copied from; it carries an <see cref="IScrollViewFillItem"/>.
    /// Parked rows are used again whatever they were made from: see <see cref="ClearFreeItem"/>.
    /// </summary>
    public SceneObject? Template;

    private readonly List<IScrollViewFillItem> _activeItems = [];
    private readonly Stack<IScrollViewFillItem> _freeItems = new();
    private int _startIdx;
    private (float Width, float RowSize) _arranged;
    private bool _isRefreshing;
    private bool _refreshesAgain;

    /// <summary>
    /// One for each row. Numbers and other values go into a list of objects, which does not box them anew at every scroll.
    /// </summary>
    [Runtime]
    public IList? ItemsParams { get; set; }

    /// <summary>The rows that have objects, in their order.</summary>
    public IReadOnlyList<IScrollViewFillItem> ActiveItems => _activeItems;

    /// <summary>1 for a list.</summary>
    public int Columns => IsGrid ? Math.Max(1, (int)((ViewWidth + CellGap) / (CellWidth + CellGap))) : 1;

    /// <summary>The first visible row.</summary>
    public int StartIdx => Columns * Math.Clamp((int)MathF.Floor((Scrolled - BorderSpace) / Step), 0, Math.Max(0, Lines - 1));

    /// <summary>One past the last visible row.</summary>
    public int EndIdx => Math.Clamp(Columns * (int)MathF.Ceiling((Scrolled - BorderSpace + ViewLength) / Step), 0, Count);

    /// <summary>How many rows fit into a vertical list; 0 for a horizontal one.</summary>
    public int CurShowItemCount =>
        IsHorizontal ? 0 : Math.Clamp(Columns * (int)MathF.Ceiling((ViewLength - BorderSpace) / Step), 0, Count);

    /// <summary><see cref="CellSize"/>, or what the rows have grown to.</summary>
    public float RowSize => MaxCellSize > CellSize && Count > 0
        ? Math.Clamp(MathF.Floor((ViewLength - 2 * BorderSpace + CellSpace) / Lines - CellSpace), CellSize, MaxCellSize)
        : CellSize;

    private RectTransform? Content => ScrollView?.Content.IfAlive();

    private bool IsHorizontal => ScrollView is { Horizontal: true };

    private int Count => ItemsParams?.Count ?? 0;

    private bool IsGrid => CellWidth > 0 && !IsHorizontal;

    private int Lines => (Count + Columns - 1) / Columns;

    private float ViewWidth => ScrollView?.Viewport.Rect.Width ?? 0;

    private Vector2 RowSizeDelta => IsGrid ? new Vector2(CellWidth, RowSize) : Along(RowSize);

    private float Step => MathF.Max(1, RowSize + CellSpace);

    private float Scrolled => Content == null ? 0 : IsHorizontal ? -Content.AnchoredPosition.X : Content.AnchoredPosition.Y;

    private float ViewLength => ScrollView?.Viewport.Rect.Size[IsHorizontal ? 0 : 1] ?? 0;

    /// <summary>Brings the rows in line with the parameters and the scroll position. A row may call this while it is filled.</summary>
    public void RefreshItems()
    {
        _refreshesAgain = true;
        if (_isRefreshing)
        {
            return;
        }

        _isRefreshing = true;
        try
        {
            // Rows that ask anew each time get a second pass, and no more.
            for (int pass = 0; pass < 2 && _refreshesAgain; pass++)
            {
                _refreshesAgain = false;
                ArrangeRows();
                ForceShowItems();
            }
        }
        finally
        {
            _isRefreshing = false;
        }
    }

    /// <summary>Fills the visible rows again.</summary>
    public void ForceShowItems()
    {
        for (int i = 0; i < _activeItems.Count && _startIdx + i < Count && IsAlive; i++)
        {
            _activeItems[i].SetFillParam(ItemsParams![_startIdx + i], _startIdx + i);
        }
    }

    public void ClearFreeItem()
    {
        while (_freeItems.TryPop(out IScrollViewFillItem? item))
        {
            ObjectOf(item).DestroyNow();
        }
    }

    /// <summary>Moves the list at once, so that the row stands near its middle.</summary>
    public void SkipToIndex(int index)
    {
        int half = (int)(ViewLength / Step) / 2;
        int line = index / Columns;
        float scrolled = line <= half
            ? 0
            : line > Lines - half ? BorderSpace + Lines * Step - ViewLength : BorderSpace + (line - half - 1) * Step;
        Content?.AnchoredPosition = Along(MathF.Max(0, scrolled) * (IsHorizontal ? -1 : 1));
        ScrollView?.Velocity = default;
    }

    protected override void OnAuthored() => ScrollView = GetComponent<ScrollView>();

    protected override void OnCreate()
    {
        ScrollView?.OnValueChanged.Add(_ => RefreshItems());
        if (!IsHorizontal || Content is not { } content)
        {
            return;
        }

        content.Pivot = Vector2.Zero;
        content.Place(Vector2.Zero, Vector2.UnitY, Vector2.Zero, new Vector2(content.SizeDelta.X, 0));
    }

    protected override void OnStart() => RefreshItems();

    public void LateUpdate()
    {
        if ((IsGrid || MaxCellSize > 0) && _arranged != (ViewWidth, RowSize))
        {
            RefreshItems();
        }
    }

    private static SceneObject ObjectOf(IScrollViewFillItem item) => ((Component)item).SceneObject;

    private void ArrangeRows()
    {
        bool isResized = _arranged != (ViewWidth, RowSize);
        _arranged = (ViewWidth, RowSize);
        if (Content is not { } content || Template is not { IsAlive: true } || Count == 0)
        {
            while (_activeItems.Count > 0)
            {
                Park(_activeItems.Count - 1);
            }

            return;
        }

        while (RowNames.Count < Count)
        {
            RowNames.Add($"item_{RowNames.Count}");
        }

        content.SizeDelta = Along(2 * BorderSpace + Lines * Step - CellSpace);

        (int start, int end) = (StartIdx, EndIdx);
        for (; _activeItems.Count > 0 && _startIdx < start; _startIdx++)
        {
            Park(0);
        }

        while (_activeItems.Count > 0 && _startIdx + _activeItems.Count > end)
        {
            Park(_activeItems.Count - 1);
        }

        _startIdx = _activeItems.Count == 0 ? start : _startIdx;
        while (_startIdx > start)
        {
            _activeItems.Insert(0, Obtain(--_startIdx, content));
        }

        while (_startIdx + _activeItems.Count < end)
        {
            _activeItems.Add(Obtain(_startIdx + _activeItems.Count, content));
        }

        for (int i = 0; isResized && i < _activeItems.Count; i++)
        {
            Place(ObjectOf(_activeItems[i]).RectTransform, _startIdx + i);
        }

        MakeSpareRows(content);
    }

    /// <summary>Between two rows one more is visible than at the top. It is made now, as scrolling is to allocate nothing.</summary>
    private void MakeSpareRows(RectTransform content)
    {
        int most = Math.Min(Count, Columns * ((int)MathF.Ceiling(ViewLength / Step) + 1));
        _activeItems.EnsureCapacity(most);
        _freeItems.EnsureCapacity(most);
        while (_activeItems.Count + _freeItems.Count < most && IsAlive)
        {
            IScrollViewFillItem item = CreateRow(content);
            ObjectOf(item).SetActive(true);
            Layout.RebuildNow(ObjectOf(item).Transform);
            ObjectOf(item).SetActive(false);
            _freeItems.Push(item);
        }
    }

    private Vector2 Along(float length) => IsHorizontal ? new Vector2(length, 0) : new Vector2(0, length);

    private void Place(RectTransform row, int index)
    {
        int columns = Columns;
        float across = columns > 1 ? MathF.Round(index % columns * (ViewWidth - CellWidth) / (columns - 1)) : 0;
        row.AnchoredPosition = Along((BorderSpace + index / columns * Step) * (IsHorizontal ? 1 : -1)) + new Vector2(across, 0);
        if (MaxCellSize > 0)
        {
            row.SizeDelta = RowSizeDelta;
        }
    }

    private void Park(int place)
    {
        IScrollViewFillItem item = _activeItems[place];
        _activeItems.RemoveAt(place);
        _freeItems.Push(item);
        item.SetFillParam(null, -1);
        ObjectOf(item).SetActive(false);
    }

    private IScrollViewFillItem Obtain(int index, RectTransform content)
    {
        IScrollViewFillItem item = _freeItems.TryPop(out IScrollViewFillItem? parked) ? parked : CreateRow(content);
        SceneObject row = ObjectOf(item);
        row.Name = RowNames[index];
        Place(row.RectTransform, index);
        row.SetActive(true);
        return item;
    }

    private IScrollViewFillItem CreateRow(RectTransform content)
    {
        if (Template!.GetComponent<IScrollViewFillItem>() == null)
        {
            throw new InvalidOperationException($"The row '{Template.Name}' needs a component that is an {nameof(IScrollViewFillItem)}.");
        }

        RectTransform row = Template.Clone(content).RectTransform;
        row.LocalScale = Vector3.One;
        row.Pivot = IsHorizontal ? Vector2.Zero : Vector2.UnitY;
        row.Place(row.Pivot, IsHorizontal || IsGrid ? Vector2.UnitY : Vector2.One, Vector2.Zero, RowSizeDelta);
        row.SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true).ForEach(graphic => graphic.Reserve());
        return row.GetComponent<IScrollViewFillItem>()!;
    }
}
