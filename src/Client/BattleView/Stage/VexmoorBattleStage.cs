/*
 * Keeps models ready by listening to the card changes of two players, the watched one and the
 * opponent in _enemy. Locking a player loads its pieces and offers at once, and each later change
 * loads them again. RefreshEnemy picks the opponent anew on a lock, a phase change or a player's
 * finish. Watch and Unwatch must stay paired, since each Watch adds one more call of WarmUpPieces.
 */
namespace Vexmoor.Client;

/// <summary>
/// The stage of the main mode. It loads the pieces of the watched player and of the next opponent ahead of their fight,
/// and the models that a purchase or a star-up of the watched player would show.
/// </summary>
[BattleMode(BattleMode.Vexmoor)]
public class VexmoorBattleStage : BattleStage
{
    private BattlePlayer? _enemy;

    public override void OnLockPlayer(BattlePlayer player)
    {
        base.OnLockPlayer(player);
        Watch(player);
        player.ShopCardsChangeCallback += WarmUpOffers;
        player.HandCardsChangeCallback += WarmUpOffers;
        WarmUpOffers(player);
        // A player who was _enemy until now is subscribed twice at this point. RefreshEnemy takes
        // one subscription off, and the other stays for the watched player.
        RefreshEnemy();
    }

    public override void OnUnlockPlayer(BattlePlayer player)
    {
        player.ShopCardsChangeCallback -= WarmUpOffers;
        player.HandCardsChangeCallback -= WarmUpOffers;
        Unwatch(player);
        base.OnUnlockPlayer(player);
    }

    protected override void OnInitialize(BattleContext context)
    {
        ArtWarmup.Match(context);
        context.PhaseChangeCallback += OnPhaseChange;
        context.PlayerFinishCallback += OnPlayerFinish;
    }

    protected override void OnUninitialize() => Unwatch(_enemy);

    private static void Watch(BattlePlayer? player)
    {
        if (player == null)
        {
            return;
        }

        player.BattleCardsChangeCallback += WarmUpPieces;
        WarmUpPieces(player);
    }

    private static void Unwatch(BattlePlayer? player) => player?.BattleCardsChangeCallback -= WarmUpPieces;

    private static void WarmUpPieces(BattlePlayer player)
    {
        if (BattleStuff.IsSpeedUpMode || player.BattleCardsData == null)
        {
            return;
        }

        foreach (ChessmanBattleData piece in player.BattleCardsData.Chessmans)
        {
            Warmupper.WarmupEntity(piece.Data.Res.EntityResId, 0);
        }
    }

    private static void WarmUpOffers(BattlePlayer player)
    {
        if (BattleStuff.IsSpeedUpMode || player.BattleCardsData == null)
        {
            return;
        }

        // A shop card is loaded as it is, cards in hand and on the board as what they would
        // become. WarmUpModel skips a null slot or a null NextStar.
        player.ShopCards.ForEach(static card => WarmUpModel(card?.Res));
        player.HandCards.ForEach(static card => WarmUpModel(card?.Res?.NextStar));
        foreach (ChessmanBattleData piece in player.BattleCardsData.Chessmans)
        {
            WarmUpModel(piece.Data.Res.NextStar);
        }
    }

    private static void WarmUpModel(ChessmanCardRes? card)
    {
        if (card != null)
        {
            Warmupper.WarmupPerformerRes(card.EntityRes.PerformerRes, 0);
        }
    }

    private void OnPhaseChange(int round, RoundPhase phase) => RefreshEnemy();

    private void OnPlayerFinish(BattlePlayer player) => RefreshEnemy();

    private void RefreshEnemy()
    {
        // The old opponent is let go first, so that repeated refreshes do not pile up
        // subscriptions. Outside preparation, without a pairing, or once the watched player is
        // finished, _enemy becomes null and Watch does nothing.
        Unwatch(_enemy);
        _enemy = Context is VexmoorContext { CurPhase: RoundPhase.Prepare } match && BattleStuff.LockPlayer is { IsFinish: false } watched
            ? match.PlayerRoundEnemyInfoList.Find(pairing => pairing.Player == watched)?.Enemy
            : null;
        Watch(_enemy);
    }
}
