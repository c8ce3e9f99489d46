namespace Vexmoor.Simulation;

/// <summary>Keeps the offer for the next round, or lets it go.</summary>
[CommandType(SEQTYPE.SEQTYPE_LOCK_SHOP)]
public sealed class CommandLockShop : PlayerCommand
{
    public bool Lock;

    public override void Pack(SeqData data) => data.LockShop = new SeqLockShop { Lock = Lock };

    public override void Unpack(SeqData data) => Lock = data.LockShop?.Lock ?? false;

    protected override CommandExecResult Exec(BattlePlayer player)
    {
        player.ShopLocked = Lock;
        return CommandExecResult.Success;
    }
}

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

/// <summary>Buys experience.</summary>
[CommandType(SEQTYPE.SEQTYPE_ADD_PLAYER_EXP)]
public sealed class CommandAddPlayerExp : PlayerCommand
{
    protected override CommandExecResult Exec(BattlePlayer player) => player.DoLearning();
}
