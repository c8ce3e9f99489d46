/*
 * Builds the cards, star by star, from the ids in BattleConfig and the entity records in
 * BattleMetas, and filters them. Each thread has its own table, made on the first read of
 * Instance. When either configuration reloads, it calls Invalidate, which only marks the table
 * stale; the rebuild waits for a read of Instance outside a running match. GetResByEntityId makes
 * and keeps the card objects, so HeroCards and later lookups share them.
 */
namespace Vexmoor.Simulation;

/// <summary>The table of card kinds. It is built anew after the records were reloaded, but never under a running match.</summary>
public sealed class ChessmanCardResManager
{
    public const uint HighestStar = 3;

    [ThreadStatic]
    private static ChessmanCardResManager _instance;

    [ThreadStatic]
    private static bool _isStale;

    /// <summary>For each piece of the battle configuration, its stars in order.</summary>
    public readonly List<List<ChessmanCardRes>> HeroCards = [];

    private readonly Dictionary<uint, ChessmanCardRes> _byEntityId = [];

    private ChessmanCardResManager()
    {
        // The instance is stored only after this constructor returns, so nothing called from here
        // may read Instance: it would start another build.
        foreach (uint cardId in BattleConfig.Instance.HeroChessmanIds)
        {
            var stars = new List<ChessmanCardRes>();
            for (uint star = 1; star <= HighestStar; star++)
            {
                if (GetResByCardId(cardId, star) is { } card)
                {
                    // A star without a record is skipped, so an index is not a star: with records
                    // for stars 1 and 3 only, stars[1] is star 3.
                    stars.Add(card);
                }
            }

            if (stars.Count > 0)
            {
                HeroCards.Add(stars);
            }
        }
    }

    public static ChessmanCardResManager Instance
    {
        get
        {
            // A stale table stays in use while a match runs, but with no table yet, one is built
            // even then.
            if (_instance != null && (!_isStale || IsMatchRunning))
            {
                return _instance;
            }

            _instance = new ChessmanCardResManager();
            _isStale = false;
            return _instance;
        }
    }

    private static bool IsMatchRunning => BattleContext.Current is { Started: true, Finished: false };

    public ChessmanCardRes? GetResByCardId(uint cardResId, uint lvl) =>
        GetResByEntityId(ChessmanCardRes.CardIdToEntityResId(cardResId, lvl));

    public ChessmanCardRes? GetResByEntityId(uint entityResId)
    {
        // A null is kept too, so an id without a record is looked up in BattleMetas once per
        // table.
        if (!_byEntityId.TryGetValue(entityResId, out ChessmanCardRes card))
        {
            _byEntityId[entityResId] = card = BattleMetas.Instance.GetEntityRes(entityResId) is { } entity
                ? new ChessmanCardRes(entity)
                : null;
        }

        return card;
    }

    /// <summary>The pieces of one star that pass a filter, in the order of the picture book. 0 passes any race or profession.</summary>
    public bool GetDatatsByQulityByRaceByProfessions(
        uint quality, uint race, uint profession, out List<ChessmanCardRes> cards, uint lvl = 1)
    {
        // Cards out of play sort last, their key being 1 instead of 0. A card without a race or
        // profession has a null key, which sorts before any id.
        cards = HeroCards.SelectMany(stars => stars)
            .Where(card => card.CardLvl == lvl && (quality == QulityType.Qulity_None || card.Quality == quality))
            .Where(card => (race == 0 || card.CheckIdentityTypeByValue(race))
                && (profession == 0 || card.CheckIdentityTypeByValue(profession)))
            .OrderBy(card => BattleConfig.Instance.GalcContainsByCardId(card.CardResId))
            .ThenBy(card => card.Quality)
            .ThenBy(card => card.Races.FirstOrDefault()?.ResId)
            .ThenBy(card => card.Professions.FirstOrDefault()?.ResId)
            .ThenBy(card => card.CardResId)
            .ToList();
        return cards.Count > 0;
    }

    /// <summary>The values that a filter offers, the one that means "any" first.</summary>
    public bool GetChessCardsPropByType(uint property, out List<uint> values)
    {
        // Quality 0 is a real quality, so there 5 means any; races and professions use 0 for that.
        values = property switch
        {
            ChessProperty.CHESS_QUALITY => [QulityType.Qulity_None, 0, 1, 2, 3, 4],
            ChessProperty.CHESS_RACE => [0, .. IdentityIds(card => card.Races)],
            ChessProperty.CHESS_PROFESSIONS => [0, .. IdentityIds(card => card.Professions)],
            _ => [],
        };
        return values.Count > 0;
    }

    internal static void Invalidate()
    {
        // Set before the check, so a reload during a match is logged but still takes effect
        // afterwards.
        _isStale = true;
        if (_instance != null && IsMatchRunning)
        {
            Log.Write(new LogEntry(LogType.Error, "战斗中刷新数据", Environment.StackTrace));
        }
    }

    private IEnumerable<uint> IdentityIds(Func<ChessmanCardRes, List<IdentityRes>> identitiesOf) =>
        HeroCards.SelectMany(stars => stars).SelectMany(identitiesOf).Select(identity => identity.ResId).Distinct();
}

public static class QulityType
{
    public const uint Qulity_Ordinary = 0;
    public const uint Qulity_Rare = 1;
    public const uint Qulity_Superior = 2;
    public const uint Qulity_Epic = 3;
    public const uint Qulity_Legend = 4;

    /// <summary>In a filter: any quality.</summary>
    public const uint Qulity_None = 5;
}

/// <summary>What cards can be filtered by.</summary>
public static class ChessProperty
{
    /// <summary>
    /// Any other number makes GetChessCardsPropByType return false with an empty list.
    /// </summary>
    public const uint CHESS_QUALITY = 1;
    public const uint CHESS_RACE = 2;
    public const uint CHESS_PROFESSIONS = 3;
}
