namespace Vexmoor.Simulation;

/// <summary>Whose board a player meets this round.</summary>
public sealed class PlayerRoundEnemyInfo(BattlePlayer player)
{
    public BattlePlayer Player { get; } = player;

    public BattlePlayer? Enemy { get; set; }
}

// Who fights whom. Everybody meets the board a random number of places further along, so pairings are seldom mutual.
public partial class VexmoorContext
{
    private const int NeutralCampOffset = 10;

    /// <summary>The players still in the match, in the order that defines the pairing.</summary>
    public List<PlayerRoundEnemyInfo> PlayerRoundEnemyInfoList { get; } = [];

    private protected PairingOffsets Offsets { get; } = new();

    protected virtual void PairPlayers()
    {
        List<PlayerRoundEnemyInfo> seats = PlayerRoundEnemyInfoList;
        if (SeatRemainingPlayers())
        {
            // Each position swaps with any position; another shuffle would give other pairings.
            for (int i = 0; i < seats.Count; i++)
            {
                int j = Random.NextInt(seats.Count);
                (seats[i], seats[j]) = (seats[j], seats[i]);
            }
        }

        if (seats.Count < 2)
        {
            return;
        }

        int offset = Offsets.Draw(Random, seats.Count);
        for (int i = 0; i < seats.Count; i++)
        {
            seats[i].Enemy = seats[(i + offset) % seats.Count].Player;
        }
    }

    /// <summary>Returns whether the list changed, which also makes every offset available again.</summary>
    protected bool SeatRemainingPlayers()
    {
        bool changed = PlayerRoundEnemyInfoList.Count == 0;
        if (changed)
        {
            PlayerRoundEnemyInfoList.AddRange(Players.Select(player => new PlayerRoundEnemyInfo(player)));
        }

        changed |= PlayerRoundEnemyInfoList.RemoveAll(seat => seat.Player.IsFinish) > 0;
        if (changed)
        {
            Offsets.Forget();
        }

        return changed;
    }

    private static ChessmanCardData CardOf(RoundWildChessmanConfigItem monster) => new()
    {
        Res = ChessmanCardResManager.Instance.GetResByEntityId(monster.EntResId),
        State = ChessmanCardState.InBattle,
        PosX = monster.X,
        PosY = monster.Y,
    };

    private void RefreshRoundPlayerEnemy()
    {
        if (IsPlayerRound)
        {
            PairPlayers();
        }
    }

    private void SetUpFights()
    {
        uint neutralCamp = (uint)(BattleAreaList.Count + NeutralCampOffset);
        if (GetRoundWildChessmanConfig(CurRound) is { } wild)
        {
            BattleAreaRunParam fight = FightAgainst(neutralCamp, neutralCamp,
                wild.Chessmans.Select(CardOf).Where(card => card.Res != null));
            foreach (BattlePlayer player in Players.Where(player => !player.IsFinish))
            {
                player.BattleArea.InitRunParam(fight);
            }

            return;
        }

        foreach (PlayerRoundEnemyInfo seat in PlayerRoundEnemyInfoList)
        {
            // Pieces of the player's own camp would join the player's for good, so such a pairing gets an empty opponent.
            bool hasEnemy = PlayerRoundEnemyInfoList.Count > 1 && seat.Enemy != null && seat.Enemy.CampId != seat.Player.CampId;
            seat.Player.BattleArea.InitRunParam(hasEnemy
                ? FightAgainst(seat.Enemy.CampId, seat.Enemy.ID, seat.Enemy.BattleCardsData.Chessmans.Select(piece => piece.Data))
                : FightAgainst(neutralCamp, 0, []));
        }
    }

    private BattleAreaRunParam FightAgainst(uint campId, uint playerId, IEnumerable<ChessmanCardData> cards)
    {
        var fight = new BattleAreaRunParam
        {
            StartDelayMs = ModeCfg.BattleStartDelayTimeMs,
            MaxRunTimeMs = MaxFightTimeMs,
            CampId = campId,
            PlayerId = playerId,
        };
        fight.EnemyCards.AddRange(cards);
        return fight;
    }
}
