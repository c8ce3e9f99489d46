namespace Vexmoor.Server;

/// <summary>Keeps a game that has missed an update from paying another price than the one that it shows.</summary>
internal sealed class OldOffers(GameContent content)
{
    [Hears]
    private void Compare(Player player, OfferTaken taken) => Refuse.If(
        player.Session?.Login is { } game && content.IsOld(game) && !(content.TablesOf(game) is { } shown && taken.IsShownBy(shown)),
        RESULT.RESOURCEVERSION_NOT_MATCH);
}
