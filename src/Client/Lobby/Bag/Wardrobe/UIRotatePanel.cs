namespace Vexmoor.Client;

/// <summary>
/// The disc on which the player picks among what they own: "Lobby/Bag/Wardrobe/Disc". It turns with a drag or the wheel, and comes to
/// rest with one cell at its front, which it reports. A list that does not fit on its arc wraps around.
/// </summary>
[NeedsRect]
public sealed class UIRotatePanel : Component, IPointerDownHandler, IPointerUpHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    private const float TurnSeconds = 0.75f, MarkerSeconds = 0.25f;
    private const float OverrunDegrees = 45;
    private const float DegreesOfAUnit = 0.5f;
    private const int LongestFling = 20;

    // A finger that has rested this long flings nothing.
    private const double FlingWindowSeconds = 0.1;

    public UIDiscMoveItem Cell = null!;
    public Transform Face = null!;
    public Image ImgIcon = null!;
    public Image TraSelectTag = null!;
    public Text TxtIdx = null!;
    public Text TxtSetCnt = null!;
    public float Radius = 250;

    /// <summary>Angles are in degrees, counter-clockwise from the right. This one lies between two cells.</summary>
    public float OnceAngle = 30;

    /// <summary>Where the front is.</summary>
    public float ContrastAngle = 180;

    /// <summary>The arc on which cells are seen.</summary>
    public float MinAngle = 45, MaxAngle = 315;

    /// <summary>Of a cell at the top or the bottom.</summary>
    public float MaxScale = 0.75f;

    public float RotateScale = 1;

    /// <summary>Cells that it flings on for each unit of a drag's last step.</summary>
    public float FlingScale = 0.75f;

    private IReadOnlyList<GoodsData> _allDatas = [];
    private Action<GoodsData>? _selCallback;
    private Tween? _turn;
    private float _lastStep;
    private double _lastStepTime;

    // Which place stands at the front, between two while it turns; and the one that it is heading for.
    private float _front;
    private int _goal;
    private float _notches;

    private bool Wraps => MathF.Ceiling((MaxAngle - MinAngle) / OnceAngle) < _allDatas.Count;

    private ViewList<UIDiscMoveItem> Cells => field ??= new(Cell);

    /// <param name="selCallback">Gets the item at the front after every turn.</param>
    public void Init(IReadOnlyList<GoodsData> datas, GoodsData? curData, Action<GoodsData> selCallback, Sprite? icon)
    {
        _turn?.Kill();
        _allDatas = datas;
        _selCallback = selCallback;
        _goal = Math.Max(0, datas.ToList().FindIndex(goods => goods.ID == curData?.ID));
        ImgIcon.Sprite = icon ?? ImgIcon.Sprite;
        Cells.Show(Enumerable.Range(0, (int)((MaxAngle - MinAngle) / OnceAngle) + 1), (cell, _) => cell.Init(OnMoveItemClick));
        MoveTo(_goal);
        ShowPlace();
        RefreshSettingCnt(null);
    }

    public void OnPointerDown(PointerEvent pointer) => _turn?.Kill();

    public void OnPointerUp(PointerEvent pointer)
    {
        if (!pointer.IsDragging)
        {
            TurnTo((int)MathF.Round(_front));
        }
    }

    /// <summary>Dragging down brings later items to the front.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        _turn?.Kill();
        TraSelectTag.SceneObject.SetActive(false);
        RectTransform.TryScreenToLocal(pointer.Position - pointer.Delta, out Vector2 before);
        RectTransform.TryScreenToLocal(pointer.Position, out Vector2 now);
        _lastStep = before.Y - now.Y;
        _lastStepTime = Time.Real;
        float front = _front + RotateScale * DegreesOfAUnit * _lastStep / OnceAngle;
        float overrun = OverrunDegrees / OnceAngle;
        MoveTo(Wraps ? front : Math.Clamp(front, -overrun, _allDatas.Count - 1 + overrun));
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        float step = Time.Real - _lastStepTime < FlingWindowSeconds ? _lastStep : 0;
        float next = step > 0 ? MathF.Ceiling(_front) : step < 0 ? MathF.Floor(_front) : MathF.Round(_front);
        TurnTo((int)next + Math.Clamp((int)(step * FlingScale), -LongestFling, LongestFling));
    }

    /// <summary>A cell for each notch. Touchpads and fine wheels send a notch in many parts.</summary>
    public void OnScroll(PointerEvent pointer)
    {
        _notches -= pointer.Scroll.Y;
        int cells = (int)_notches;
        _notches -= cells;
        if (cells != 0)
        {
            TurnTo(_goal + cells);
        }
    }

    protected override void OnEnable() => BagDataMgr.Instance.GoodsUsingDlg += RefreshSettingCnt;

    protected override void OnDisable() => BagDataMgr.Instance.GoodsUsingDlg -= RefreshSettingCnt;

    private static int Wrap(int place, int count) => (place % count + count) % count;

    private void OnMoveItemClick(UIDiscMoveItem cell) => TurnTo(cell.Idx);

    private void TurnTo(int place)
    {
        if (_allDatas.Count == 0)
        {
            return;
        }

        _turn?.Kill();
        _goal = Wraps ? place : Math.Clamp(place, 0, _allDatas.Count - 1);
        if (_goal == _front)
        {
            MoveEnd();
            return;
        }

        TraSelectTag.SceneObject.SetActive(false);
        _turn = Tween.To(this, () => _front, MoveTo, _goal, TurnSeconds).SetEase(Ease.OutBack).OnComplete(MoveEnd);
    }

    private void MoveEnd()
    {
        MoveTo(_goal);
        ShowPlace();
        _selCallback?.Invoke(_allDatas[Wrap(_goal, _allDatas.Count)]);
    }

    // A place keeps its cell for as long as it is on the arc.
    private void MoveTo(float front)
    {
        _front = front;
        Face.LocalRotation = Quaternion.Euler(0, 0, front * OnceAngle);
        int first = (int)MathF.Ceiling(front - (MaxAngle - ContrastAngle) / OnceAngle);
        for (int place = first; place < first + Cells.Count; place++)
        {
            UIDiscMoveItem cell = Cells[Wrap(place, Cells.Count)];
            float angle = ContrastAngle - (place - front) * OnceAngle;
            bool isShown = angle >= MinAngle && (Wraps || (place >= 0 && place < _allDatas.Count));
            cell.SceneObject.SetActive(isShown);
            if (isShown)
            {
                (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(angle));
                cell.Idx = place;
                cell.SetData(_allDatas[Wrap(place, _allDatas.Count)]);
                cell.RectTransform.AnchoredPosition = Radius * new Vector2(cos, sin);
                cell.Transform.LocalScale = new Vector3(1 - (1 - MaxScale) * MathF.Abs(sin));
            }
        }
    }

    private void ShowPlace()
    {
        TxtIdx.Value = _allDatas.Count == 0 ? "" : $"{Wrap(_goal, _allDatas.Count) + 1}/{_allDatas.Count}";
        TraSelectTag.SceneObject.SetActive(_allDatas.Count > 0);
        Tween.KillAll(TraSelectTag);
        Tween.To(TraSelectTag, () => TraSelectTag.Alpha, alpha => TraSelectTag.Alpha = alpha, 1f, MarkerSeconds).From(0);
    }

    private void RefreshSettingCnt(GoodsData? changed)
    {
        if (_allDatas is not [{ Type: var type }, ..])
        {
            TxtSetCnt.Value = "";
        }
        else if (CfgDataMgr.GetGoodsCfgData(type) is { } limits)
        {
            TxtSetCnt.SetKey(limits.Random ? "GeneralSet_5" : "GeneralSet_7",
                BagDataMgr.Instance.GetUsingGoodsCnt(type), limits.MaxSetCount);
        }
        else
        {
            TxtSetCnt.SetKey("GeneralSet_7", 1, 1);
        }
    }
}
