/*
 * Shows all awards of a list in a grid and reports back once the player confirms. InitUI builds
 * every row first, with the cells shrunk to nothing, and then starts PopIn, which grows them in
 * turn and at last shows the button. Hurry only sets a flag that PopIn reads between cells.
 * Confirm calls the callback kept by InitUI; it does not hide the panel.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Lays a list of awards out in rows, cell after cell, and waits for the player to take them.</summary>
[NeedsRect]
public sealed class AwardFinalShowPanel : Component
{
    private const int CellsOfARow = 5, RowsWithoutScrolling = 2;
    private const float CellSeconds = 0.15f, ButtonSeconds = 0.5f;

    /// <summary>A list that scrolls shows this much of its third row.</summary>
    private const float PeekHeight = 50;

    public Text txtTitle = null!;
    public ScrollView svAwards = null!;
    public RectTransform goRowItem = null!;
    public SceneObject goAwardItem = null!;
    public SceneObject btnOk = null!;

    [Names(AudioManager.ClipNames)]
    public string AudioName = "Sound/UI/click";

    private readonly List<SceneObject> _rows = [];
    private Action? _finished;
    private Routine? _popping;
    private bool _isHurried;

    public void InitUI(string? title, IReadOnlyList<GoodsData> datas, Action finishCallback)
    {
        // Hiding first also takes away the button of the previous list. An empty list reports back
        // at once and leaves the panel hidden.
        HideAll();
        if (datas.Count == 0)
        {
            finishCallback();
            return;
        }

        _finished = finishCallback;
        _isHurried = false;
        txtTitle.Value = string.IsNullOrEmpty(title) ? Localization.GetText("Award_0") : title;
        SceneObject.SetActive(true);
        UISounds.Play(AudioName);
        StartRoutine(ref _popping, PopIn(BuildRows(datas)));
    }

    public void HideAll()
    {
        SceneObject.SetActive(false);
        btnOk.SetActive(false);
    }

    /// <summary>Lets the remaining cells appear at once.</summary>
    public void Hurry() => _isHurried = true;

    public void Confirm()
    {
        // The field is emptied before the call, so a second press does nothing, and a callback
        // that calls InitUI again keeps the new callback it stores.
        Action? finished = _finished;
        _finished = null;
        finished?.Invoke();
    }

    private List<Transform> BuildRows(IReadOnlyList<GoodsData> datas)
    {
        _rows.ForEach(row => row.DestroyNow());
        _rows.Clear();
        List<Transform> cells = [];
        // Twelve goods make rows of 5, 5 and 2.
        foreach (GoodsData[] goodsOfRow in datas.Chunk(CellsOfARow))
        {
            SceneObject row = goRowItem.SceneObject.Clone(goRowItem.Parent);
            row.Name = "Row" + _rows.Count;
            row.SetActive(true);
            _rows.Add(row);
            foreach (GoodsData goods in goodsOfRow)
            {
                SceneObject cell = goAwardItem.Clone(row.Transform);
                cell.SetActive(true);
                cell.Transform.LocalScale = Vector3.Zero;
                cell.GetComponentInChildren<UIAwardItem>()!.InitUI(goods, bDefCB: true);
                cells.Add(cell.Transform);
            }
        }

        svAwards.Vertical = true;
        // With rows 120 high, two rows give 240 and no scrolling, while three or more give 2 * 120
        // + 50 = 290.
        bool scrolls = _rows.Count > RowsWithoutScrolling;
        svAwards.GetComponent<LayoutElement>()!.MinHeight =
            Math.Min(_rows.Count, RowsWithoutScrolling) * goRowItem.Rect.Height + (scrolls ? PeekHeight : 0);
        // The new rows must be laid out before the position is set, because a normalized position
        // depends on the content's height.
        Layout.RebuildNow(Transform);
        svAwards.NormalizedPosition = Vector2.UnitY;
        svAwards.Vertical = scrolls;
        return cells;
    }

    private IEnumerator PopIn(List<Transform> cells)
    {
        foreach (Transform cell in cells)
        {
            cell.TweenScale(Vector3.One, CellSeconds).SetEase(Ease.OutBack);
            // Once hurried, the loop no longer yields, so the remaining cells start growing in the
            // same step. A wait already begun still runs out, and so does the one before the
            // button.
            if (!_isHurried)
            {
                svAwards.ScrollIntoView((RectTransform)cell.Parent!);
                yield return Wait.Seconds(CellSeconds);
            }
        }

        yield return Wait.Seconds(ButtonSeconds);
        btnOk.SetActive(true);
    }
}
