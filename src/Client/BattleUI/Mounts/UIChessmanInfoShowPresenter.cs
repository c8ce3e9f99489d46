/*
 * Deals a pool of widgets out to the pieces in view. Changes of cards, equipment, area or area
 * state only raise a flag; the next LateUpdate, or an earlier GetMountView, then deals once for
 * all of them. A deal clears every widget and hands them out again from the start of the list, so
 * a widget may follow another piece afterwards and should not be kept by callers. LateUpdate then
 * runs each widget with the settings and the selection.
 */
namespace Vexmoor.Client;

/// <summary>Keeps a widget over every piece of the watched bench, share rows and board.</summary>
public sealed class UIChessmanInfoShowPresenter : MonoSingleton<UIChessmanInfoShowPresenter>, IBattleLockMonitor, ILateUpdate
{
    /// <summary>For the tutorial: synergies are shown whatever the player's setting.</summary>
    public bool IsForceOpenTotem;

    private readonly List<UIChessmanMountElement> _widgets = [];
    private ChessmanCardData? _selected;
    private bool _selectsAll;
    private bool _isFresh;
    /// <summary>
    /// How many widgets this deal has handed out, which is also the index of the next one.
    /// </summary>
    private int _used;

    /// <summary>Those without a piece are hidden.</summary>
    public IReadOnlyList<UIChessmanMountElement> RoleMountElements => _widgets;

    public override void Initialize() => BattleStuff.AddMonitor(this);

    public override void Uninitialize()
    {
        BattleStuff.RemoveMonitor(this);
        _widgets.ForEach(static widget => widget.IfAlive()?.SceneObject.DestroyNow());
    }

    public void OnLockPlayer(BattlePlayer player)
    {
        player.HandCardsChangeCallback += FreshChessmanMountView;
        player.BattleCardsChangeCallback += FreshChessmanMountView;
        player.ShareCardsChangeCallback += FreshChessmanMountView;
        player.Teammate?.ShareCardsChangeCallback += FreshChessmanMountView;
        player.ChessmanEquipmentListChangeCallback += OnEquipmentChange;
    }

    /// <summary>
    /// Mirrors OnLockPlayer line by line; a handler added there must be removed here, or a player
    /// no longer watched would go on asking for deals.
    /// </summary>
    public void OnUnlockPlayer(BattlePlayer player)
    {
        player.HandCardsChangeCallback -= FreshChessmanMountView;
        player.BattleCardsChangeCallback -= FreshChessmanMountView;
        player.ShareCardsChangeCallback -= FreshChessmanMountView;
        player.Teammate?.ShareCardsChangeCallback -= FreshChessmanMountView;
        player.ChessmanEquipmentListChangeCallback -= OnEquipmentChange;
    }

    public void OnLockArea(BattleArea area, BattleArea? lastArea)
    {
        _isFresh = true;
        area.StateChangeCallback += OnAreaStateChange;
    }

    public void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
        _isFresh = true;
        area.StateChangeCallback -= OnAreaStateChange;
    }

    /// <summary>Asks for the widgets to be dealt out again at the end of the frame.</summary>
    public void FreshChessmanMountView(BattlePlayer? player) => _isFresh = true;

    public UIChessmanMountElement? GetMountView(ChessmanCardData? card)
    {
        // Deals first if a deal is due, so that a card which arrived in this frame can be found. A
        // null card, or one without a widget, gives null.
        Rebuild();
        return card == null ? null : _widgets.Find(widget => widget.MountData.GetCardData() == card);
    }

    /// <summary>The selected piece shows its stars and synergies whatever the settings.</summary>
    public void SetBattleSelectChessmanActive(bool active, ChessmanCardData? card) => _selected = active ? card : null;

    /// <summary>Lets all pieces count as selected.</summary>
    public void SetChessmanInfoActive(bool active) => _selectsAll = active;

    public void LateUpdate()
    {
        Rebuild();
        bool showsTotems = IsForceOpenTotem || GameSettings.Instance.ChessmanInfoOn;
        bool showsStars = GameSettings.Instance.StarOn;
        foreach (UIChessmanMountElement widget in _widgets)
        {
            // With nothing selected, an unused widget counts as selected because both cards are
            // null; Run hides it all the same, as it has no card.
            widget.Run(showsTotems, showsStars, isSelected: _selectsAll || widget.MountData.GetCardData() == _selected);
        }
    }

    private void OnEquipmentChange(BattlePlayer player, ChessmanCardData card) => _isFresh = true;

    private void OnAreaStateChange(BattleAreaState old, BattleAreaState state) => _isFresh = true;

    private void Rebuild()
    {
        // While the panel is missing the flag stays raised, so the deal is put off and not lost.
        if (!_isFresh || !UIChessmanPresenterPanel.HasInstance)
        {
            return;
        }

        _isFresh = false;
        _used = 0;
        // Widgets that this deal does not reach stay without a card and are hidden by Run: with 12
        // widgets and 9 pieces, the last 3.
        _widgets.ForEach(static widget => widget.ClearView());
        if (BattleStuff.LockArea is not { } area)
        {
            return;
        }

        Mount(UIChessmanPresenterPanel.Instance.HandCards);
        Mount(UITeamChessmanPresenterPanel.Instance?.AllShareList);
        bool isRunning = area.State is BattleAreaState.Fighting or BattleAreaState.FightOver;
        foreach (CampChessmanBattleData camp in area.CampChessmanDatas)
        {
            // Before a fight only the watched player's own pieces get widgets; during it and just
            // after, those of every camp in the area do.
            if (isRunning || camp == BattleStuff.LockPlayer!.BattleCardsData)
            {
                Mount(camp.Chessmans);
            }
        }
    }

    private void Mount(List<HeroCardElement>? slots)
    {
        // A null list gives a null count, and a comparison with null is false, so the loop does
        // not run.
        for (int i = 0; i < slots?.Count; i++)
        {
            NextWidget().MountData.FreshData(slots[i]);
        }
    }

    private void Mount(List<ChessmanBattleData> pieces)
    {
        foreach (ChessmanBattleData piece in pieces)
        {
            NextWidget().MountData.FreshData(piece);
        }
    }

    private UIChessmanMountElement NextWidget()
    {
        // The pool grows only when all its widgets are in use: with 5 of 5 handed out, a sixth is
        // created and returned.
        if (_used == _widgets.Count)
        {
            _widgets.Add(UIChessmanMountElement.Create(UIBattleInfoPanel.Instance.ChessmanContent)!);
        }

        return _widgets[_used++];
    }
}
