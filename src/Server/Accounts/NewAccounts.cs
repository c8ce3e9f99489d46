/*
 * Makes an account with a fresh id, starting looks and starting goods, then raises AccountMade for
 * other features.
 */
namespace Vexmoor.Server;

internal sealed class NewAccounts(World world, Tables tables, Calendar calendar)
{
    private const int IdBase = 10_000_000;

    public Player Make()
    {
        NewAccountInfo start = tables.Get<NewAccountInfo>();
        // Counts up before use, so the first account is V10000001.
        int number = ++world.Get<Counter>().Accounts;
        Player player = world.Open($"V{IdBase + number}");
        player.Account.RegisterTime = calendar.Seconds;
        player.Account.Rating = tables.Global.InitMMR;
        uint[] portraits = [.. tables.Common.DefaultHeadPics.Split(',').Select(uint.Parse)];
        player.Looks.Dress(tables, [portraits[0], .. start.Worn]);
        // Union grants a portrait that is also in Worn just once; Goods are added as they are.
        player.Grant(portraits.Union(start.Worn).Select(id => new Award { Id = id, Count = 1 }).Concat(start.Goods));
        player.Raise(new AccountMade());
        return player;
    }

    [Stored("account-counter")]
    private sealed class Counter
    {
        public int Accounts { get; set; }
    }
}
