/*
 * Builds one row and one info bar per player and moves them to their places as the ranking
 * changes. Install creates them once, in the ranking of that moment; afterwards the lists keep
 * their order, and LateUpdate only glides the positions. A touch runs through Visit, which leaves
 * the change of board to the team presenter or to OnEnterPlayerArea. As a monitor of BattleStuff,
 * the panel also follows the locked player's cards to refresh the group buff panel. Uninitialize
 * takes back the registrations of both Initialize and Install.
 */
namespace Vexmoor.Client;

/// <summary>
/// All players by rank: as a list at the edge, and in a window that slides in with their line-ups. A touch on one watches their board.
/// </summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattlePlayerPanel", true)]
public partial class UIBattlePlayerPanel : PrefabSingleton<UIBattlePlayerPanel>, ILockPlayerMonitor, ILateUpdate
{
    /// <summary>
    /// Share of the remaining way covered per second: at 60 frames a second, 5 / 60, or about
    /// 0.083, in each frame.
    /// </summary>
    private const float GlideRate = 5;

    public RectTransform ViewAnim = null!;

    /// <summary>The parent of the rows.</summary>
    public RectTransform SimpleContent = null!;
    public Animator SimplePlayerAnim = null!;

    /// <summary>From one rank's place to the next, for rows and for info bars.</summary>
    public float RowPitch = 52, BarPitch = 72;

    /// <summary>Between the teams of a team match.</summary>
    public float TeamGap = 6;

    /// <summary>For the tutorial: touches on rows are ignored.</summary>
    public bool IsForbiddenSwitchArea;

    public List<UIBattlePlayerElement> BattlePlayerSimpleList { get; } = [];

    /// <summary>Entry k shows the same player as row k.</summary>
    public List<UIBattlePlayerInfoBarElement> BattlePlayerDetailedList { get; } = [];

    /// <summary>By camp, the equipment that its first player to be out has left to the others.</summary>
    public Dictionary<uint, int> CampEquipDropDict { get; } = [];

    public override void Initialize()
    {
        BattleStuff.AddMonitor(this);
        // Both sliders share one handler, which decides by direction and window state whether a
        // slide counts.
        ScrollSlider_OpenDes.Install(OnSliderSetDesWindowActive);
        ScrollSlider_CloseDes.Install(OnSliderSetDesWindowActive);
    }

    public override void Uninitialize()
    {
        BattleStuff.RemoveMonitor(this);
        // The window may still be open here, and its back key entry would outlive the panel.
        BackKey.Remove(OnClickCloseDes);
        InputListenerManager.UnInputRegister(typeof(UIBattleGroupBuffTip));
        BattlePlayerSimpleList.ForEach(static row => InputListenerManager.UnInputRegister(row.SceneObject));
        BattlePlayerDetailedList.ForEach(static bar => InputListenerManager.UnInputRegister(bar.PlayerIconPoint));
        UISwitchViewControl.Unregister(SimpleContent.SceneObject);
    }

    /// <summary>Makes the rows, when the match begins.</summary>
    public void Install()
    {
        InputListenerManager.RegisterInputEvent(typeof(UIBattleGroupBuffTip), new InputCallback
        {
            PressCallBack = ExplainSynergy,
            CancelCallBack = static _ => UIBubbleTips.CloseIfOpen(BubbleTipType.Totem),
        });
        // The list is its area's default view, so it makes room for other panels there and returns
        // after them. The callbacks switch only an animator flag; the rows themselves stay and go
        // on gliding.
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.LeftTipArea,
            Obj = SimpleContent.SceneObject,
            IsDefault = true,
            StaysBesideFullScreen = true,
            OpenCallback = _ => ShowList(true),
            CloseCallback = () => ShowList(false),
        });
        // Needs the battle context with its teams already ranked; players who join the ranking
        // later get no row.
        foreach (BattlePlayer player in BattleStuff.BattleContext!.PlayerMgr.RankedTeamList.SelectMany(team => team.PlayerList))
        {
            Add(player);
        }

        // A share of 1 puts everything in place at once, so the list does not start with all rows
        // gliding apart.
        Glide(1);
        SetDesWindowActive(false);
    }

    /// <summary>What a touch on a player does.</summary>
    public void Visit(BattlePlayer player)
    {
        // Checked here as well as in OnEnterPlayerArea, so that touching the player already
        // watched makes no sound.
        if (player == BattleStuff.BattleStage!.Watched)
        {
            return;
        }

        UISounds.Play("Sound/UI:popupclose");
        // Within LockCamp the team presenter, if there is one, takes over the whole change.
        // Otherwise the board is switched directly.
        if (player.CampId == BattleStuff.LockCamp && UITeamVexmoormanPresenter.Instance is { } team)
        {
            team.SwitchAreaByCamera(player);
        }
        else
        {
            OnEnterPlayerArea(player);
        }
    }

    /// <summary>Watches the player's board, without a camera's way to it.</summary>
    public virtual void OnEnterPlayerArea(BattlePlayer player)
    {
        // Comes before anything is closed: a refused visit shows its message and leaves the open
        // panels as they are.
        if (player.IsFinish)
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_01");
            return;
        }

        if (player == BattleStuff.BattleStage!.Watched)
        {
            return;
        }

        // The selection, open views, popup, flying effects and this window belong to the board
        // being left, so they are cleared before the next one is shown.
        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(false, null);
        UISwitchViewControl.Instance.CloseAllActiveView();
        UISecondaryPopupView.Instance.CloseView();
        UIBattleEffectRoot.Instance.ClearEffect();
        SetDesWindowActive(false);
        BattleStuff.BattleStage.ShowBoardOf(player);
    }

    /// <summary>
    /// Refreshes the buffs once for the new player and then on each change of their cards or
    /// identity data. Each subscription needs its counterpart in OnUnlockPlayer, or a player no
    /// longer watched would go on refreshing the panel.
    /// </summary>
    public virtual void OnLockPlayer(BattlePlayer player)
    {
        UIBattleGroupBuffPanel.SetChessmanFresh(isSwitchPlayer: true);
        player.BattleCardsChangeCallback += OnBattleChessmanChange;
        player.BattleCardsData?.IdentityDataRefreshCallback += OnIdentityDataRefresh;
    }

    public virtual void OnUnlockPlayer(BattlePlayer player)
    {
        player.BattleCardsChangeCallback -= OnBattleChessmanChange;
        player.BattleCardsData?.IdentityDataRefreshCallback -= OnIdentityDataRefresh;
    }

    public void LateUpdate()
    {
        if (UIBattleVexmoorMode.Instance is not { IsInitOver: true })
        {
            return;
        }

        // The cap makes a frame of 0.2 seconds or longer go the whole way and no further.
        Glide(MathF.Min(1, GlideRate * Time.Delta));
        FreshDesWindow();
    }

    /// <summary>Lets a touch on the portrait of an info bar watch that player.</summary>
    protected virtual void ListenToPortrait(UIBattlePlayerInfoBarElement bar) =>
        InputListenerManager.RegisterInputEvent(bar.PlayerIconPoint, new InputCallback { ClickCallBack = () => Visit(bar.PlayerData) });

    private static void OnBattleChessmanChange(BattlePlayer player) => UIBattleGroupBuffPanel.SetChessmanFresh(isSwitchPlayer: false);

    private static void OnIdentityDataRefresh(CampChessmanBattleData board) =>
        UIBattleGroupBuffPanel.SetChessmanFresh(isSwitchPlayer: false);

    private static void ExplainSynergy()
    {
        // Only a selected object that carries a badge with data gets a tip; otherwise the press
        // does nothing.
        if (InputListenerManager.Instance.CurSelectObject?.GetComponent<UIBattleGroupBuffTip>() is { Data: { } record } badge)
        {
            UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Totem, new BubbleTipViewData(badge.SceneObject, record.Res));
        }
    }

    // It has to arrive: a list at rest is not laid out again.
    private static void GlideTo(RectTransform row, float top, float share) =>
        row.AnchoredPosition = new Vector2(0, Mathf.MoveTowards(Mathf.Lerp(row.AnchoredPosition.Y, -top, share), -top, 0.1f));

    private void Add(BattlePlayer player)
    {
        UIBattlePlayerElement row = UIBattlePlayerElement.Create(SimpleContent)!;
        row.Initialize(player);
        BattlePlayerSimpleList.Add(row);
        InputListenerManager.RegisterInputEvent(row.SceneObject, new InputCallback
        {
            ClickCallBack = () =>
            {
                // Read at each touch, so the tutorial can switch it at any time after the rows are
                // made.
                if (!IsForbiddenSwitchArea)
                {
                    Visit(player);
                }
            },
        });
        UIBattlePlayerInfoBarElement bar = UIBattlePlayerInfoBarElement.Create(DetailedContent)!;
        bar.Initialize(player);
        BattlePlayerDetailedList.Add(bar);
        ListenToPortrait(bar);
    }

    private void ShowList(bool shown) => AnimatorUtil.DoSetBool(SimplePlayerAnim, "IsShow", shown);

    /// <summary>
    /// Works out each place anew from the current ranking, so a change of rank needs no event. Row
    /// and bar share the index i, which is the order of creation and not the rank.
    /// </summary>
    private void Glide(float share)
    {
        for (int i = 0; i < BattlePlayerSimpleList.Count; i++)
        {
            BattlePlayer player = BattlePlayerSimpleList[i].PlayerData;
            List<BattleTeam> ranking = player.Context.PlayerMgr.RankedTeamList;
            int teamRank = ranking.IndexOf(player.Team);
            // Starts with the place within the team and adds the sizes of all teams above. In
            // teams of two, the second player of the second team gets 1 + 2 = 3.
            int rank = player.Team.PlayerList.IndexOf(player);
            for (int above = 0; above < teamRank; above++)
            {
                rank += ranking[above].PlayerList.Count;
            }

            // Without a teammate there are no gaps. For the player above, one gap of 6 gives 3 *
            // 52 + 6 = 162 for the row and 3 * 72 + 6 = 222 for the bar, both counted downwards.
            float gaps = player.Teammate == null ? 0 : teamRank * TeamGap;
            GlideTo(BattlePlayerSimpleList[i].RectTransform, rank * RowPitch + gaps, share);
            GlideTo(BattlePlayerDetailedList[i].RectTransform, rank * BarPitch + gaps, share);
        }
    }
}

/// <summary>The list whose info bars lead nowhere.</summary>
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattlePlayerTeamPanel", true)]
public sealed class UIBattlePlayerTeamPanel : UIBattlePlayerPanel
{
    /// <summary>
    /// HasInstance is that of the base panel's singleton, so nothing is created while either kind
    /// of panel exists. The view is created by this type, and so from its own prefab.
    /// </summary>
    public static new void CreateInstance(Transform parent)
    {
        if (!HasInstance)
        {
            UIBattleHelper.CreateView(typeof(UIBattlePlayerTeamPanel), parent);
        }
    }

    /// <summary>
    /// Left empty so that portraits take no touch; the rows are registered in Add and still lead to
    /// the boards.
    /// </summary>
    protected override void ListenToPortrait(UIBattlePlayerInfoBarElement bar)
    {
    }
}
