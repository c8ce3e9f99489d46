/*
 * Tracks whether a player is connected, runs the vote to give up and clears up after elimination.
 * DoGiveUp takes all Hp of a lone player at once; with a teammate it goes to Vote, and OnUpdate
 * lets CheckGiveUpTimeOver count frame time until the vote is settled. A player's update acts on
 * the vote only while the teammate's IsAgreeGiveup is set.
 */
namespace Vexmoor.Simulation;

// Being online, ready, giving up and being eliminated.
public sealed partial class BattlePlayer
{
    private const int AgreedGiveUpDelayMs = 2000;

    private bool _isOnline;

    public bool IsOnline
    {
        get => _isOnline;
        set
        {
            // Listeners run before the field changes, so IsOnline still reads the old value there
            // and the argument carries the new one.
            if (value != _isOnline)
            {
                PlayerIsOnlineCallback.Invoke(this, value);
            }

            _isOnline = value;
            if (!value)
            {
                // In round 5, going offline during Prepare before being ready gives 5; being
                // ready, or any other phase, gives 6.
                LastOfflineRound = Context.CurRound + (!IsReady && Context.CurPhase == RoundPhase.Prepare ? 0 : 1);
                TryCheckOverLimitBattleChess();
            }
        }
    }

    /// <summary>The first round whose preparation the player missed.</summary>
    public int LastOfflineRound { get; private set; }

    /// <summary>
    /// Milliseconds offline, summed frame by frame in OnUpdate and set back to 0 while online.
    /// </summary>
    public int OfflineTime { get; private set; }

    public bool IsReady { get; set; }

    public bool IsFinish { get; private set; }

    public int FinishTimeMs { get; private set; }

    public bool IsAgreeGiveup { get; set; }

    /// <summary>How long the running vote has lasted for this player.</summary>
    public int GiveUpWaitTimeMs { get; set; }

    /// <summary>The round of the last refused vote; 0 when there was none.</summary>
    public int LastGiveUpRound { get; set; }

    public CommandExecResult DoGiveUp(bool isAgree)
    {
        if (IsFinish)
        {
            return CommandExecResult.Success;
        }

        // After a refusal in round 4 with a cooldown of 3, agreeing fails through round 6 and
        // works from round 7. Refusing is not held back.
        if (isAgree && LastGiveUpRound != 0 && Context.CurRound - LastGiveUpRound < Rules.GiveUpCDRound)
        {
            return CommandExecResult.TimeInvalid;
        }

        GiveupCallback.Invoke(this, isAgree);
        if (Teammate != null)
        {
            Vote(isAgree);
        }
        else if (isAgree)
        {
            Context.ProcessDecPlayerHp(this, Hp);
        }

        return CommandExecResult.Success;
    }

    public void SetFinish()
    {
        IsFinish = true;
        FinishTimeMs = Context.FrameSynchr.CurrentTimeMs;
        PlayerFinishDropEquipCallback.Invoke(Rules.InheritEquipProb >= 1 ? EquipInheritToOtherPlayer() : 0);
    }

    /// <summary>Gives hand, shop and board of an eliminated player back to the pool and empties the area.</summary>
    public void RecycleAllItems()
    {
        ReturnToPool(HandCards);
        HandCardsChange(true);
        ReturnToPool(ShopCards);
        ShopCardsChangeCallback.Invoke(this);
        if (BattleArea != null)
        {
            // OwnPieces is read anew on each pass, so the loop relies on RemoveChessman taking the
            // piece out of it.
            while (OwnPieces is [.., var piece])
            {
                BattleArea.RemoveChessman(CampId, piece.Data);
                Context.CardPool.RecycleCards(piece.Data);
            }

            BattleArea.DestroyAllEntities();
            BattleArea.GroundEquipments.Clear();
        }

        BattleCardsChange(true);
    }

    private void ReturnToPool(List<ChessmanCardData> cards)
    {
        foreach (ChessmanCardData card in cards)
        {
            Context.CardPool.RecycleCards(card);
        }

        cards.Clear();
    }

    private void Vote(bool isAgree)
    {
        IsAgreeGiveup = isAgree;
        GiveUpWaitTimeMs = 0;
        if (!isAgree)
        {
            // Whoever is away has not answered, so the teammate may ask again.
            if (IsOnline)
            {
                LastGiveUpRound = Context.CurRound;
                Teammate.LastGiveUpRound = Context.CurRound;
            }

            Teammate.IsAgreeGiveup = false;
            Teammate.GiveupCallback.Invoke(this, false);
        }
        else if (Teammate.OfflineTime > Rules.OfflineWaitTimeMs)
        {
            // An absence beyond the limit counts as consent. Both timers then start from 0
            // together.
            Teammate.IsAgreeGiveup = true;
            Teammate.GiveUpWaitTimeMs = 0;
        }
    }

    private void OnUpdate()
    {
        OfflineTime = IsOnline ? 0 : OfflineTime + Context.FrameSynchr.MsPerFrame;
        if (!IsFinish && Teammate is { IsAgreeGiveup: true })
        {
            CheckGiveUpTimeOver();
        }
    }

    private void CheckGiveUpTimeOver()
    {
        // A computer player answers at once; if the cooldown refuses its vote, the next frame
        // tries again.
        if (IsComputer && !IsAgreeGiveup)
        {
            DoGiveUp(true);
            return;
        }

        GiveUpWaitTimeMs += Context.FrameSynchr.MsPerFrame;
        // At 50 ms a frame the delay is over on the 41st frame, since 2000 itself is not yet
        // greater than the limit.
        if (IsAgreeGiveup && GiveUpWaitTimeMs > AgreedGiveUpDelayMs)
        {
            // Both flags are cleared before the damage, so the teammate's own update cannot deal
            // it a second time.
            IsAgreeGiveup = false;
            Teammate.IsAgreeGiveup = false;
            Context.ProcessDecPlayerHp(this, Hp);
        }
        else if (!IsAgreeGiveup && GiveUpWaitTimeMs > Rules.GiveUpWaitTimeMs)
        {
            DoGiveUp(false);
        }
    }
}
