/*
 * Ranks the damage that the watched player's pieces have done in one round. LateUpdate drives it:
 * it follows the phase, refreshes about once a second in battle and opens the list when automatic
 * opening is on. OnFreshBattleDPS fills _records from the round's statistics, sorts them and hands
 * them to _rows. SetShowDpsViewActive swaps the list and its button and refreshes on opening; a
 * refresh that finds nothing calls it back to close, and the calls end there because closing does
 * not refresh.
 */
namespace Vexmoor.Client;

/// <summary>Ranks the watched player's pieces by their damage. It opens by itself in a fight and closes for the preparation.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleDPSPanel", true)]
public sealed class UIBattleDPSPanel : PrefabSingleton<UIBattleDPSPanel>, ILockPlayerMonitor, ILateUpdate
{
    private const double RefreshSeconds = 1;
    private const int UsualRows = 10;

    /// <summary>The height that the sell area takes from the list when it stands at the left.</summary>
    private const float SellAreaHeight = 108;

    public Animator Anim_Content = null!;
    public SceneObject Content = null!;
    public Button Button_OpenDps = null!;
    public Transform DPSContent = null!;

    /// <summary>The least damage that fills a bar.</summary>
    public int MAX_DPS_VALUE = 300;

    private readonly List<BattlePlayerChessmanStat> _records = [];
    private ViewList<UIDPSElement> _rows = null!;
    private bool _isSelfOpen;
    /// <summary>
    /// Set by the close button. It holds automatic opening back until the next preparation or a tap
    /// on the open button.
    /// </summary>
    private bool _isSelfClose;
    /// <summary>
    /// The list was closed for lack of records and not by the player, so OnLockPlayer may open it
    /// again.
    /// </summary>
    private bool _isAutoClose;
    private bool _isAboveSellArea;
    private RoundPhase _curPhase;
    private double _lastRefreshTime;

    public bool IsAutoOpen { get; private set; }

    public bool IsOpen => Content.ActiveSelf;

    /// <summary>Most damage first. The order of equal ones is that of an exchange sort.</summary>
    public static void Sort(List<BattlePlayerChessmanStat> records)
    {
        // After pass i, place i holds the largest of the rest. Equal ones can trade places: a and
        // b with 5 and c with 9 become c, b, a, because c is exchanged with a.
        for (int i = 0; i < records.Count; i++)
        {
            for (int j = i + 1; j < records.Count; j++)
            {
                if (records[i].TotalDamage < records[j].TotalDamage)
                {
                    (records[i], records[j]) = (records[j], records[i]);
                }
            }
        }
    }

    public override void Initialize()
    {
        _rows = new ViewList<UIDPSElement>(() => UIBattleHelper.GetDPSElement(DPSContent)!);

        // A fight would make them one by one.
        _rows.Show(UsualRows);
        _rows.ForEach(static row =>
            row.SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true).ForEach(static graphic => graphic.Reserve()));
        _rows.Show(0);
        IsAutoOpen = GameSettings.Instance.DpsOn;
        GameSettings.Instance.DpsShowPanelCallback += SetAutoOpenDes;
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.RightBottomTipArea,
            Obj = SceneObject,
            IsDefault = true,
            OpenCallback = _ => AnimatorUtil.DoSetBool(Anim_Content, "IsShow", true),
            CloseCallback = () => AnimatorUtil.DoSetBool(Anim_Content, "IsShow", false),
        });
        BattleStuff.AddMonitor(this);
    }

    public override void Uninitialize()
    {
        // The settings hold a delegate to this panel, so without the removal a later change would
        // still call it.
        GameSettings.Instance.DpsShowPanelCallback -= SetAutoOpenDes;
        UISwitchViewControl.Unregister(SceneObject);
        BattleStuff.RemoveMonitor(this);
    }

    public void SetAutoOpenDes(bool active) => IsAutoOpen = active;

    public void OnClickOpen()
    {
        // Refreshed before opening, so that an empty ranking gives a message instead of a list
        // that closes at once.
        OnFreshBattleDPS(BattleStuff.LockPlayer);
        if (_records is [])
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_14");
            return;
        }

        _isSelfClose = false;
        _isSelfOpen = true;
        SetShowDpsViewActive(true);
    }

    public void OnClickClose()
    {
        _isSelfClose = true;
        _isSelfOpen = false;
        SetShowDpsViewActive(false);
    }

    public void SetShowDpsViewActive(bool value)
    {
        Content.SetActive(value);
        Button_OpenDps.SceneObject.SetActive(!value);
        if (!value)
        {
            return;
        }

        UIBattleGroupBuffPanel.Instance?.SetUnActiveView(false);
        _isAutoClose = false;
        OnFreshBattleDPS(BattleStuff.LockPlayer);
    }

    /// <summary>Shows the running fight; before it, that of the round before.</summary>
    public void OnFreshBattleDPS(BattlePlayer? player)
    {
        _records.Clear();
        // In round 5 this gives 4 before BattleStart and 5 from then on. The first preparation and
        // a missing player give 0, which the next check turns into an empty list. It relies on the
        // order of the RoundPhase values.
        int round = player == null ? 0 : player.Context.CurRound - (player.Context.CurPhase < RoundPhase.BattleStart ? 1 : 0);
        if (round >= 1 && player!.Stat.GetRoundStat(round, autoCreate: false) is { ChessmanStatDict: var stats })
        {
            for (int i = 0; i < stats.Count; i++)
            {
                _records.Add(stats.GetValueAtIndex(i));
            }
        }

        if (_records is [])
        {
            // Read before the list is closed below. The OR keeps an earlier true when another
            // empty refresh comes while the list is already closed.
            _isAutoClose |= IsOpen;
            SetShowDpsViewActive(false);
            return;
        }

        Sort(_records);
        // Both sides are in fixed point, and the first record is the largest after sorting. With
        // the limit at 300, a best of 150 fills half its bar; with a best of 600, that bar is full
        // and a piece with 300 gets half.
        long scale = Math.Max(MAX_DPS_VALUE * FixedMath.One, _records[0].TotalDamage);
        _rows.Show(_records.Count);
        for (int i = 0; i < _records.Count; i++)
        {
            _rows[i].FreshView(_records[i], (float)_records[i].TotalDamage / scale);
        }
    }

    public void OnLockPlayer(BattlePlayer player)
    {
        // If the new player has no records either, the refresh closes the list and sets the flag
        // again, so the wish to reopen passes on to the next player.
        if (_isAutoClose && !IsOpen)
        {
            SetShowDpsViewActive(true);
        }
    }

    public void OnUnlockPlayer(BattlePlayer player)
    {
    }

    public void LateUpdate()
    {
        // Stands before the early returns, so that the layout follows the sell area even without a
        // watched player.
        GiveWay(UIBattleSellArea.Instance is { IsAtLeft: true });
        if (BattleStuff.IsSpeedUpMode || BattleStuff.LockPlayer is not { } player)
        {
            return;
        }

        if (player.Context.CurPhase != _curPhase)
        {
            EnterPhase(player);
        }

        if (_curPhase != RoundPhase.Battle)
        {
            return;
        }

        // A closed list is polled only while it has no records; the first ones are what lets it
        // open below.
        if ((IsOpen || _records is []) && Time.Unscaled - _lastRefreshTime > RefreshSeconds)
        {
            _lastRefreshTime = Time.Unscaled;
            OnFreshBattleDPS(player);
        }

        if (!IsAutoOpen)
        {
            return;
        }

        // With automatic opening on, a list opened by hand counts as opened by the panel, so the
        // preparation closes it too.
        _isSelfOpen = false;
        if (!IsOpen && !_isSelfClose && _records is not [] && !UIBattleGroupBuffPanel.Instance.IsOpenDes)
        {
            SetShowDpsViewActive(true);
        }
    }

    private void GiveWay(bool isAboveSellArea)
    {
        // The shift is added to the present position, so it may run only on a change: 108 up once,
        // then 108 down again. Repeated each frame, it would push the list away.
        if (isAboveSellArea == _isAboveSellArea)
        {
            return;
        }

        _isAboveSellArea = isAboveSellArea;
        float rise = isAboveSellArea ? SellAreaHeight : -SellAreaHeight;
        Button_OpenDps.RectTransform.AnchoredPosition += new Vector2(0, rise);
        Content.RectTransform.OffsetMin += new Vector2(0, rise);
    }

    private void EnterPhase(BattlePlayer player)
    {
        // Must be read before _curPhase is overwritten. The refresh that follows picks up damage
        // dealt since the last timed one.
        bool hasFought = _curPhase == RoundPhase.Battle;
        _curPhase = player.Context.CurPhase;
        if (hasFought)
        {
            OnFreshBattleDPS(player);
        }

        if (_curPhase == RoundPhase.Battle)
        {
            // Drops the ranking of the round before, so that LateUpdate looks for new records, and
            // empties the bars at once so that they grow from zero.
            _records.Clear();
            for (int i = 0; i < _rows.Count; i++)
            {
                _rows[i].ImageProgress_DPS.FreshValueNoTween(0);
            }
        }
        else if (_curPhase == RoundPhase.Prepare)
        {
            _isSelfClose = false;
            SetShowDpsViewActive(IsOpen && _isSelfOpen);
        }
    }
}
