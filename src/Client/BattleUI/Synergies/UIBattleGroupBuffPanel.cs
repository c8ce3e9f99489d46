/*
 * Turns the synergy records of the watched board into rows, split into active and inactive ones,
 * and handles their selection. Changes only raise flags through SetChessmanFresh; LateUpdate then
 * rebuilds the rows once, celebrates new levels and decides in each frame what is visible.
 * Selecting a row opens GroupBuffTipView and marks the pieces, and collapsing the panel undoes
 * both. Expansion and selection call each other, so the order of the assignments in Select and
 * SetUnActiveView matters.
 */
namespace Vexmoor.Client;

/// <summary>
/// The synergies of the watched board. It shows those that are active, and all of them while it is expanded; a touch on a row
/// explains the synergy and marks its pieces.
/// </summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleGroupBuffPanel", true)]
public sealed class UIBattleGroupBuffPanel : PrefabSingleton<UIBattleGroupBuffPanel>, ILateUpdate
{
    /// <summary>At this size two columns end before the lane beside the board.</summary>
    private const float TwoColumnScale = 0.78f;

    public Animator Anim_Content = null!;
    public Image Image_BG = null!;
    public GridLayout GridLayout_BuffContent = null!;

    /// <summary>Stands in for the rows, with their counts on its face, while the shop is open or no synergy is active.</summary>
    public Button Button_OpenUnActiveBuff = null!;
    public Button Button_CloseUnActiveBuff = null!;
    public Transform Summary = null!;

    /// <summary>How many rows stand in a column, and on the face of the button.</summary>
    public int RowsPerColumn = 6;

    /// <summary>The expanded panel also has the room of the damage ranking.</summary>
    public int RowsWhenExpanded = 9;

    /// <summary>For the tutorial: the panel cannot be expanded.</summary>
    public bool IsForbiddenHideBuff;

    /// <summary>
    /// The levels of the active synergies at the last rebuild for a player who can be operated; a
    /// missing synergy counts as level 0.
    /// </summary>
    private readonly Dictionary<IdentityRes, int> _seenLevels = [];
    private readonly SynergyMarks _marks = new();
    private ViewList<UIGroupBuffProgress> _rows = null!;
    private ViewList<UIGroupBuffProgress> _summary = null!;
    private bool _isMin;
    /// <summary>
    /// Stays set while LateUpdate cannot rebuild, as in speed-up mode, so that no change is lost.
    /// </summary>
    private bool _isChessmanFresh;
    private bool _isSwitchFresh;
    private bool _isClickClose;

    /// <summary>Raised for each synergy of the own board that gains a level.</summary>
    public event Action? TriggerBuffEffectEvent;

    public List<UIGroupBuffProgress> ActiveBuffs { get; } = [];

    public List<UIGroupBuffProgress> UnActiveBuffs { get; } = [];

    /// <summary>It is expanded.</summary>
    public bool IsOpenDes { get; private set; }

    public UIGroupBuffProgress? CurSelectGroupBuff { get; private set; }

    /// <summary>
    /// Set and cleared together with CurSelectGroupBuff. Rebuild needs it to find the selection
    /// again, because by then the selected row may have been filled with another record.
    /// </summary>
    public IdentityBattleData? CurShowIdentityData { get; private set; }

    /// <summary>Has the rows rebuilt at the end of the frame.</summary>
    public static void SetChessmanFresh(bool isSwitchPlayer)
    {
        if (!HasInstance)
        {
            return;
        }

        Instance._isChessmanFresh = true;
        // Accumulates until the rebuild: a plain change in the same frame must not hide that the
        // player was switched, or the new board's levels would be celebrated as gains.
        Instance._isSwitchFresh |= isSwitchPlayer;
    }

    public override void Initialize()
    {
        _rows = new ViewList<UIGroupBuffProgress>(CreateRow);
        _summary = new ViewList<UIGroupBuffProgress>(() => UIGroupBuffProgress.Create(Summary)!);
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.RightTipArea,
            Obj = SceneObject,
            IsDefault = true,
            StaysBesideFullScreen = true,
            OpenCallback = _ => AnimatorUtil.DoSetBool(Anim_Content, "IsShow", true),
            CloseCallback = OnClose,
        });
        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
        SetChessmanFresh(isSwitchPlayer: true);
    }

    public override void Uninitialize()
    {
        _marks.Clear();
        foreach (Transform row in GridLayout_BuffContent.Transform.Children)
        {
            InputListenerManager.UnInputRegister(row.SceneObject);
        }

        UISwitchViewControl.Unregister(SceneObject);
        InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
    }

    /// <summary>The shop says whether it is open. Beside it the panel is never expanded.</summary>
    public void SetMinView(bool value)
    {
        _isMin = value;
        if (value)
        {
            SetUnActiveView(false);
        }
    }

    /// <summary>Expands or collapses the panel.</summary>
    public void SetUnActiveView(bool value)
    {
        // Only expanding can be forbidden; collapsing must still work, since it also drops the
        // selection.
        if (value && IsForbiddenHideBuff)
        {
            return;
        }

        IsOpenDes = value;
        if (!value)
        {
            ClearSelection();
            return;
        }

        UIBattleDPSPanel.Instance?.SetShowDpsViewActive(false);
        // With no active synergy, the first inactive one is explained. Select does not expand for
        // an inactive row, so this does not call back into here.
        if (CurSelectGroupBuff == null && ActiveBuffs is [] && UnActiveBuffs is [var first, ..])
        {
            Select(first);
        }
    }

    public void LateUpdate()
    {
        if (_isChessmanFresh && !BattleStuff.IsSpeedUpMode && BattleStuff.LockPlayer is { BattleCardsData: not null } player)
        {
            // The rows come first, as NoticeNewLevels reads the new ActiveBuffs.
            Rebuild(player);
            NoticeNewLevels(player, celebrates: !_isSwitchFresh);
            _isChessmanFresh = _isSwitchFresh = false;
        }

        // With the shop open and three active synergies, a collapsed panel hides its rows and
        // shows the button instead.
        bool showsRows = IsOpenDes || (!_isMin && ActiveBuffs.Count > 0);
        GridLayout_BuffContent.SceneObject.SetActive(showsRows);
        // The count has to match the rows left visible below: all of them when expanded, otherwise
        // the active ones.
        ArrangeRows(IsOpenDes ? _rows.Count : ActiveBuffs.Count);
        Image_BG.SceneObject.SetActive(IsOpenDes);
        Button_OpenUnActiveBuff.SceneObject.SetActive(!showsRows && _rows.Count > 0 && !IsForbiddenHideBuff);
        foreach (UIGroupBuffProgress row in UnActiveBuffs)
        {
            row.SceneObject.SetActive(IsOpenDes);
        }
    }

    private void ArrangeRows(int count)
    {
        // Collapsed, with the default limit of 6, six rows make one column at full size, while
        // seven give (7 + 1) / 2 = 4 rows per column at the smaller scale. No rows at all still
        // yield 1.
        bool fitsOneColumn = count <= (IsOpenDes ? RowsWhenExpanded : RowsPerColumn);
        GridLayout_BuffContent.Rows = Math.Max(1, fitsOneColumn ? count : (count + 1) / 2);
        var scale = new Vector3(fitsOneColumn ? 1 : TwoColumnScale);
        if (scale != GridLayout_BuffContent.Transform.LocalScale)
        {
            GridLayout_BuffContent.Transform.LocalScale = scale;
        }
    }

    private UIGroupBuffProgress CreateRow()
    {
        UIGroupBuffProgress row = UIGroupBuffProgress.Create(GridLayout_BuffContent.Transform)!;
        // The callback holds the row, not its record, so it selects whatever the row shows when
        // touched. Uninitialize finds the rows to unregister as children of the grid, so they must
        // stay there.
        InputListenerManager.RegisterInputEvent(row.SceneObject, new InputCallback { ClickCallBack = () => OnTouchRow(row) });
        return row;
    }

    private void Rebuild(BattlePlayer player)
    {
        List<IdentityBattleData> records = UIBattleHelper.GetIdentityOrder(player.BattleCardsData.Identities, valid: false);
        _rows.Show(records, static (row, record) => row.FreshView(record));
        // Takes at most one column from the front of the list; the bound keeps the range valid
        // when there are fewer records.
        _summary.Show(records[..Math.Min(records.Count, RowsPerColumn)], static (row, record) => row.FreshView(record));
        ActiveBuffs.Clear();
        UnActiveBuffs.Clear();
        UIGroupBuffProgress? chosen = null;
        // Relies on row i showing record i. The selection is matched by the synergy, not by the
        // row.
        for (int i = 0; i < _rows.Count; i++)
        {
            (IsActive(_rows[i]) ? ActiveBuffs : UnActiveBuffs).Add(_rows[i]);
            chosen = records[i].Res == CurShowIdentityData?.Res ? _rows[i] : chosen;
        }

        // Moves the active rows to the front of the grid, with the order of the records kept
        // inside both groups.
        foreach (UIGroupBuffProgress row in ActiveBuffs.Concat(UnActiveBuffs))
        {
            row.Transform.SetAsLastSibling();
        }

        // Selecting again refreshes the tip and moves the marks to the pieces of now. If the
        // synergy has left the board, the selection goes with it.
        if (chosen != null)
        {
            Select(chosen);
        }
        else
        {
            ClearSelection();
        }
    }

    private void NoticeNewLevels(BattlePlayer player, bool celebrates)
    {
        // Another player's board leaves _seenLevels as it was. On the way back the switch flag
        // prevents celebration, and the levels are stored afresh.
        if (!player.IsCanPresenter)
        {
            return;
        }

        foreach (UIGroupBuffProgress row in ActiveBuffs)
        {
            IdentityRes identity = row.Data!.Res;
            // From level 1 to 2 celebrates once, and so does a jump from 1 to 3.
            if (celebrates && _seenLevels.GetValueOrDefault(identity) < row.GetBuffProgress())
            {
                TriggerBuffEffectEvent?.Invoke();
                SynergyMarks.FlyTo(ShownRowOf(row).Image_Icon.Transform, identity);
            }
        }

        // Synergies that are no longer active are forgotten, so one that returns is celebrated
        // again.
        _seenLevels.Clear();
        ActiveBuffs.ForEach(row => _seenLevels[row.Data!.Res] = row.GetBuffProgress());
    }

    private UIGroupBuffProgress ShownRowOf(UIGroupBuffProgress row)
    {
        // Only while the shop hides the rows does the spark fly to the button's face. A synergy
        // beyond the summary falls back to its own row.
        for (int i = 0; i < _summary.Count && _isMin && !IsOpenDes; i++)
        {
            if (_summary[i].Data == row.Data)
            {
                return _summary[i];
            }
        }

        return row;
    }

    /// <summary>
    /// A locked row counts as active even without a level.
    /// </summary>
    private static bool IsActive(UIGroupBuffProgress row) => row.GetBuffProgress() > 0 || row.IsLock;

    private void OnTouchRow(UIGroupBuffProgress row)
    {
        if (!IsOpenDes)
        {
            UISounds.Play("Sound/UI:commonbtn");
        }

        UISounds.Play("Sound/UI:commontab");
        Select(row);
    }

    private void Select(UIGroupBuffProgress row)
    {
        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(false, null);
        // Switched off before the new row is switched on, so that selecting the same row again
        // leaves it lit.
        CurSelectGroupBuff?.IsSelect = false;
        CurSelectGroupBuff = row;
        CurShowIdentityData = row.Data;
        row.IsSelect = true;
        // CurSelectGroupBuff is already set here, so the expansion does not pick a row of its own.
        // Where expanding is forbidden, the row is still selected.
        if (IsActive(row))
        {
            SetUnActiveView(true);
        }

        UISwitchViewControl.Instance.OpenView(GroupBuffTipView.Instance.SceneObject, row, isOverly: _isMin);
        _marks.Show(row.Data!.Res);
    }

    private void ClearSelection()
    {
        // Collapsing without a selection ends here and leaves the tip view alone.
        if (CurSelectGroupBuff == null)
        {
            return;
        }

        CurSelectGroupBuff.IsSelect = false;
        CurSelectGroupBuff = null;
        CurShowIdentityData = null;
        UISwitchViewControl.Instance.CloseView(GroupBuffTipView.Instance.SceneObject);
        _marks.Clear();
    }

    private void OnClose()
    {
        SetUnActiveView(false);
        AnimatorUtil.DoSetBool(Anim_Content, "IsShow", false);
    }

    /// <summary>
    /// Decided where the touch begins; where it ends does not matter. A selection alone is enough,
    /// because a row can be selected while expanding is forbidden.
    /// </summary>
    private void OnTouchDown() => _isClickClose = (IsOpenDes || CurSelectGroupBuff != null)
        && !Transform.IsTouched() && !GroupBuffTipView.Instance.Transform.IsTouched();

    private void OnTouchUp()
    {
        if (_isClickClose)
        {
            SetUnActiveView(false);
        }

        _isClickClose = false;
    }
}
