namespace Vexmoor.Simulation;

// What the screens listen to, and the follow-up that every change of hand or board sets off.
public sealed partial class BattlePlayer
{
    public Callbacks<Action<BattlePlayer>> ShopCardsChangeCallback;
    public Callbacks<Action<BattlePlayer>> HandCardsChangeCallback;
    public Callbacks<Action<BattlePlayer>> BattleCardsChangeCallback;
    public Callbacks<Action<BattlePlayer>> MailBoxCardsChangeCallback;
    public Callbacks<Action<BattlePlayer>> ShareCardsChangeCallback;
    public Callbacks<Action<BattlePlayer>> EquipmentListChangeCallback;
    public Callbacks<Action<BattlePlayer, ChessmanCardData>> ChessmanEquipmentListChangeCallback;
    public Callbacks<Action<BattlePlayer, BattleArea>> AreaChangeCallback;
    public Callbacks<Action<BattlePlayer, ChessmanCardData>> BuyCardCallback;

    /// <summary>After a star-up, with the new card and the consumed ones.</summary>
    public Callbacks<Action<BattlePlayer, ChessmanCardData, List<ChessmanCardData>>> AssemblyCardCallback;

    /// <summary>Before a piece over the level limit leaves the board.</summary>
    public Callbacks<Action<BattlePlayer>> RemoveBattleChessmanCallback;

    /// <summary>Before such a piece is sold because the hand is full.</summary>
    public Callbacks<Action<BattlePlayer, ChessmanBattleData>> RemoveBattleToStoreCallback;

    public Callbacks<Action<BattlePlayer, bool>> GiveupCallback;
    public Callbacks<Action<BattlePlayer, List<ChessmanBattleData>>> OverLimitChessmanCallback;
    public Callbacks<Action<int>> RoundResultComboCallback;

    /// <summary>At the elimination, with the number of items passed on to others.</summary>
    public Callbacks<Action<int>> PlayerFinishDropEquipCallback;

    public Callbacks<Action<BattlePlayer, bool>> PlayerIsOnlineCallback;
    public Callbacks<Action<BattlePlayer, ChessmanCardData>> AddShareChessmanCallback;
    public Callbacks<Action<BattlePlayer>> GuideShopCardsChangeCallback;

    private bool _isNeedFreshChessman;

    public void HandCardsChange(bool isHandCountOrIdentitiesChange)
    {
        if (isHandCountOrIdentitiesChange)
        {
            BattleArea?.RefreshCampChessmanIdentities(CampId);
            OnChessmanCountChange();
        }

        HandCardsChangeCallback.Invoke(this);
        TryCheckOverLimitBattleChess();
    }

    public void BattleCardsChange(bool isBattleCountChange)
    {
        if (isBattleCountChange)
        {
            OnChessmanCountChange();
        }

        BattleCardsChangeCallback.Invoke(this);
        TryCheckOverLimitBattleChess();
    }

    public void TryCheckOverLimitBattleChess()
    {
        if (!OverLimitChessmanCallback.IsEmpty)
        {
            OverLimitChessmanCallback.Invoke(this, OverLimitBattleChessmansList);
        }
    }

    /// <summary>Stars up the board and checks the shares; on a locked board the star-up is owed until it is free again.</summary>
    public void OnChessmanCountChange()
    {
        _isNeedFreshChessman = !CanChangeBoard;
        if (CanChangeBoard)
        {
            TryAssembleChessman();
        }

        TryCheckShareCardVaid();
    }

    private void OnPhaseChange(int round, RoundPhase phase)
    {
        if (phase is RoundPhase.RoundStart or RoundPhase.Prepare && _isNeedFreshChessman && CanChangeBoard)
        {
            OnChessmanCountChange();
        }
    }
}
