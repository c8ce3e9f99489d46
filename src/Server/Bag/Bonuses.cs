namespace Vexmoor.Server;

/// <summary>The experience and candy cards that a player has put to work.</summary>
[Stored("bonuses")]
public sealed class Bonuses
{
    /// <summary>In seconds since 1970, by the card's item id.</summary>
    public Dictionary<uint, long> Ends { get; } = [];

    /// <summary>The extra that running cards of this type give, in per cent; 0 when none runs.</summary>
    public uint PercentOf(ITEMTYPE cardType, Tables tables, long nowSeconds) => EndsOf(cardType, tables)
        .Where(card => card.Value > nowSeconds).Select(card => tables.PropOf(card.Key)?.Coefficient ?? 0).DefaultIfEmpty().Max();

    internal Dictionary<uint, long> EndsOf(ITEMTYPE cardType, Tables tables) =>
        Ends.Where(card => tables.TypeOf(card.Key) == cardType).ToDictionary();
}
