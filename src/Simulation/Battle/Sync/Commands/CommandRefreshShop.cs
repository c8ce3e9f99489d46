namespace Vexmoor.Simulation;

/// <summary>Buys a new offer. The lock goes even when the gold does not suffice.</summary>
[CommandType(SEQTYPE.SEQTYPE_REFRESH_SHOP)]
public sealed class CommandRefreshShop : PlayerCommand
{
    protected override CommandExecResult Exec(BattlePlayer player)
    {
        player.ShopLocked = false;
        return player.RefreshShopCards(false);
    }
}
