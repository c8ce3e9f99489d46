namespace Vexmoor.Core;

/// <summary>The levels of the season pass. Screens and server must agree on levels and prices, so both ask here.</summary>
/// <param name="starsToReach">For each level from 1, the battle stars that lead up to it from the level below.</param>
public sealed class PassLadder(IReadOnlyList<uint> starsToReach)
{
    private const long StarsPerPrice = 10_000;

    /// <summary>0 without levels.</summary>
    public uint TopLevel => (uint)starsToReach.Count;

    /// <summary>0 for a level that does not exist.</summary>
    public uint StarsToReach(uint level) => Has(level) ? starsToReach[(int)level - 1] : 0;

    /// <summary>Spends the stars on as many levels as they pay for. At the top they pile up.</summary>
    public (uint Level, uint Stars) Climb(uint level, uint stars)
    {
        while (stars > 0 && Has(level) && level < TopLevel && stars >= StarsToReach(level + 1))
        {
            level++;
            stars -= StarsToReach(level);
        }

        return (level, stars);
    }

    /// <summary>Where a player stood before gaining that many stars.</summary>
    public (uint Level, uint Stars) Before(uint level, uint stars, uint gained)
    {
        if (level == 0)
        {
            return (level, stars);
        }

        long held = (long)stars - gained;
        for (; held < 0 && level > 1 && Has(level); level--)
        {
            held += StarsToReach(level);
        }

        return held < 0 ? (1, 0) : (level, (uint)held);
    }

    /// <summary>The price of further levels. The stars held count only for a purchase that ends at the top.</summary>
    /// <param name="price">Of 10,000 stars.</param>
    public uint PriceOf(uint count, uint level, uint stars, uint price)
    {
        long target = Math.Min((long)level + count, TopLevel);
        long missing = target == TopLevel ? -(long)stars : 0;
        for (uint next = level + 1; next <= target; next++)
        {
            missing += StarsToReach(next);
        }

        return (uint)Math.Clamp(missing * price / StarsPerPrice, 0, int.MaxValue);
    }

    private bool Has(uint level) => level >= 1 && level <= TopLevel;
}
