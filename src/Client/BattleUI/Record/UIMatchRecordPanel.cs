/*
 * Collects the fights of finished rounds and shows them in a scrolling window. Opening and closing
 * go through UISwitchViewControl, whose callbacks switch Window while the panel's own object
 * serves as the key. FreshView runs on opening and in every Update while open, and appends only
 * the rounds still missing. Touch down decides whether a touch closes the window, and touch up
 * carries it out.
 */
namespace Vexmoor.Client;

/// <summary>Who fought whom in every finished round, and with how many pieces left. A touch outside closes it.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIMatchRecordPanel", true)]
public sealed class UIMatchRecordPanel : PrefabSingleton<UIMatchRecordPanel>, IUpdate
{
    public SceneObject Window = null!;
    public ScrollViewFiller ScrollFiller = null!;
    public SceneObject Empty = null!;

    /// <summary>
    /// Number of rounds already in RecordViewDatas; it only grows, so no round is added twice.
    /// </summary>
    private int _fillRoundCnt;
    private bool _isClickClose;

    public List<MathRecordViewData> RecordViewDatas { get; } = [];

    public bool IsOpen => Window.ActiveSelf;

    public override void Initialize()
    {
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.CenterArea,
            Obj = SceneObject,
            OpenCallback = _ => OnOpen(),
            CloseCallback = () => Window.SetActive(false),
        });
        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
    }

    public override void Uninitialize()
    {
        InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
        UISwitchViewControl.Unregister(SceneObject);
    }

    public void Hide() => UISwitchViewControl.Instance.CloseView(SceneObject);

    public void Update()
    {
        if (IsOpen)
        {
            FreshView();
        }
    }

    private void OnOpen()
    {
        Window.SetActive(true);
        FreshView();
        // Set only on opening, so that rounds added while the window is open do not pass through
        // this jump.
        ScrollFiller.ScrollView!.NormalizedPosition = Vector2.Zero;
    }

    private void FreshView()
    {
        BattleContext match = BattleStuff.BattleContext!;
        // The current round is still running and does not count. In round 1 this is 0 >= 0, and
        // Empty stays as it is.
        if (_fillRoundCnt >= match.CurRound - 1)
        {
            return;
        }

        // Catches up on all rounds missed while closed: with a count of 1 in round 4, it adds
        // rounds 2 and 3.
        for (; _fillRoundCnt < match.CurRound - 1; _fillRoundCnt++)
        {
            int round = _fillRoundCnt + 1;
            RecordViewDatas.Add(new MathRecordViewData(round));
            foreach (BattlePlayer player in match.PlayerMgr.PlayerList)
            {
                // Whoever was out before the fight has statistics of the round as well.
                if (player.Stat.GetRoundStat(round, autoCreate: false) is { BsHp: > 0 } stat)
                {
                    // One line per player, so two players who met appear twice, once from each
                    // side.
                    RecordViewDatas.Add(new MathRecordViewData(round, player, stat));
                }
            }
        }

        Empty.SetActive(false);
        ScrollFiller.ItemsParams = RecordViewDatas;
        ScrollFiller.RefreshItems();
    }

    // The record's own button closes it by its click.
    private void OnTouchDown() =>
        _isClickClose = IsOpen && !Window.Transform.IsTouched() && !UIBattleInfoPanel.Instance.Button_Record.Transform.IsTouched();

    /// <summary>
    /// A touch that began inside the window does not close it, even if it ends outside.
    /// </summary>
    private void OnTouchUp()
    {
        if (_isClickClose)
        {
            UISounds.Play("Sound/UI:commonbtn");
            Hide();
        }

        _isClickClose = false;
    }
}
