/*
 * Records in Ended the order in which GameServices.Stop ends three singletons, one of which
 * creates another while it is being initialized.
 */
namespace Vexmoor.Client.Tests;

public sealed class SingletonOrderTests : ClientTest
{
    private static readonly List<string> Ended = [];

    [Fact]
    public void StoppingDestroysEverySingletonBeforeThoseThatItNeeded()
    {
        Ended.Clear();
        Ledger.CreateInstance();
        Clerk.CreateInstance();
        Assert.True(Util.OperateCD.IsOperate("buy"));

        GameServices.Stop();

        // Desk is created inside Clerk's Initialize, yet Clerk ends first because it needed Desk;
        // Ledger, created before both, ends last.
        Assert.Equal(["Clerk", "Desk", "Ledger"], Ended);
        Assert.True(Util.OperateCD.IsOperate("buy"));
    }

    private sealed class Ledger : Singleton<Ledger>
    {
        public override void Uninitialize() => Ended.Add(CfgDataMgr.HasInstance ? "Ledger" : "too late");
    }

    private sealed class Desk : MonoSingleton<Desk>
    {
        public override void Uninitialize() => Ended.Add("Desk");
    }

    private sealed class Clerk : Singleton<Clerk>
    {
        public override void Initialize() => Desk.CreateInstance();

        public override void Uninitialize() => Ended.Add("Clerk");
    }
}
