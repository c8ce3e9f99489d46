/*
 * Plays and reports matches with the game's own commands, without touching the screen. During the
 * preparing phase Autoplay asks NextMove for one move, sends it for the host player and lets up to
 * a second pass, then asks again. Search asks for a match, and ShortenMatches hands the same
 * health to the server and to all games, since each computes its matches by its own rules.
 */
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Workbench;

// The commands that get a match played without a tap.
public sealed partial class DriveScript
{
    private const int Columns = 8;
    private const int SavedGold = 12;

    /// <summary>Merges, fills the board, buys copies of what it has, and learns with what is left: enough to last a while.</summary>
    private static FrameCommand? NextMove(BattlePlayer player)
    {
        List<ChessmanCardRes> ready = [];
        player.FindCanAssemblyChessmans(ready, includeShop: false, includeBattle: true);
        // Merging comes first: the search counts pieces on the board too, so one matching card in
        // the hand is enough to act on.
        if (player.HandCards.Find(card => ready.Contains(card.Res)) is { } third)
        {
            return new CommandMoveChessman { MoveType = EMoveType.HandAssembly, CurX = third.PosX };
        }

        // Cells are numbered row by row over two rows of eight: cell 10 is column 2 of row 1. One
        // of the 16 has to be empty, or First throws.
        int free = Enumerable.Range(0, 2 * Columns).First(cell => player.GetBattleChessmanByPos(cell % Columns, cell / Columns) == null);
        bool hasRoom = player.OwnPieces.Count() < player.MatchLevel;
        if (hasRoom && player.HandCards.MaxBy(card => card.Res.Value) is { } best)
        {
            return new CommandMoveChessman
            {
                MoveType = EMoveType.HandToBattle, CurX = best.PosX, TargetX = free % Columns, TargetY = free / Columns,
            };
        }

        // With the board full, only cards that match a piece already on it are worth buying. The
        // most valuable of those that can be paid for wins.
        ChessmanCardData? wanted = player.ShopCards
            .Where(card => card.Res.BuyPrice <= player.Gold && !player.IsHandFull)
            .Where(card => hasRoom || player.GetBattlAreaCardCountByEntityResId(card.Res.EntityResId) > 0)
            .MaxBy(card => card.Res.Value);
        if (wanted != null)
        {
            return new CommandMoveChessman
            {
                MoveType = EMoveType.StoreToHand,
                SrcCardEntId = wanted.Res.EntityResId,
                CurX = wanted.PosX,
                TargetX = player.GetHeadSpareHandCardPos(),
            };
        }

        // Below 12 gold nothing is spent. From there the remainder by 3 alternates the two uses:
        // 12 refreshes the shop, 13 buys experience, unless the player is at the top level.
        return player.Gold < SavedGold
            ? null
            : player.Gold % 3 == 0 || player.IsTopLevel ? new CommandRefreshShop() : new CommandAddPlayerExp();
    }

    private void Autoplay(double seconds)
    {
        // 2.5 seconds give three rounds, which pass 1, 1 and 0.5 seconds.
        for (; seconds > 0; seconds--)
        {
            if (BattleStuff.BattleContext is { CurPhase: RoundPhase.Prepare, HostPlayer: { IsFinish: false } player }
                && !BattleStuff.IsSpeedUpMode && NextMove(player) is { } move)
            {
                move.PlayerID = move.PlayerControlID = player.ID;
                UIBattleHelper.SendCommand(move, null, repeatable: true);
            }

            driver.Pass(Math.Min(1, seconds));
        }
    }

    /// <summary>
    /// The order of the cases matters: a finished match is reported as ended even in speed-up mode,
    /// and only a match that has caught up is playing or watching.
    /// </summary>
    private void PrintMatch() => output.WriteLine(BattleStuff.BattleContext switch
    {
        null => HallState.IsInstanceActive ? "hall" : "none",
        { Finished: true } match => $"ended {match.CurRound} {StateDigest.OfMatch(match):x16}",
        var match when BattleStuff.IsSpeedUpMode || !BattleRunState.IsInstanceActive => $"behind {match.CurRound}",
        var match => $"{(match.HostPlayer?.IsFinish == true ? "watching" : "playing")} {match.CurRound}",
    });

    /// <summary>Gives everybody that health in matches to come, and lets them give up from the first round on.</summary>
    public static void ShortenMatches(BattleConfig rules, int health)
    {
        foreach (VexmoorModeCfg mode in rules.VexmoorModeCustom)
        {
            mode.MaxPlayerHp = health;
            mode.SurrenderRound = 1;
        }
    }

    private void ShortenMatches(int health)
    {
        // Asking for the companions first refuses a script without a server before any rule has
        // changed. They get the health with their next order; this game sets it now and again
        // through Reopened.
        Companions.ShortenMatches(health);
        Game.Reopened = () => ShortenMatches(BattleConfig.Instance, health);
        Game.Reopened();
        Game.Server.ChangeRules(rules => ShortenMatches(rules, health));
    }

    private void Search()
    {
        // The request goes through HallState.Instance, so the hall has to be there first.
        driver.WaitUntil(() => HallState.IsInstanceActive);
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        driver.Pass(driver.SettleSeconds);
    }
}
