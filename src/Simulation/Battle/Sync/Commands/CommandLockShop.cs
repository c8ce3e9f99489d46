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
