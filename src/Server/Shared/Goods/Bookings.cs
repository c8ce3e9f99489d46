using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>The only ways in which items move. Each returns exactly what moved, for the client books that blindly.</summary>
public static class Bookings
{
    // The client counts in signed 32 bits.
    private const long MaxCount = int.MaxValue;
    private const long MaxCopiesAtOnce = 1000;

    /// <summary>
    /// Gives one award for each stack, and one for each copy of a thing that does not stack. A loan of the thing becomes that copy.
    /// </summary>
    public static List<Award> Grant(this Player player, IEnumerable<Award> awards, uint times = 1)
    {
        List<Award> given = [];
        foreach (Award award in awards)
        {
            ItemData item = player.Tables.Item(award.Id) ?? throw new ArgumentException($"There is no item {award.Id}.", nameof(awards));
            long count = (long)Math.Min((ulong)award.Count * times, MaxCount);
            if (item.CanMultiply)
            {
                given.Add(new Award(award) { InstanceId = 0, Count = AddToStack(player.Inventory, item.Id, count) });
                continue;
            }

            Refuse.If(count > MaxCopiesAtOnce);
            for (int i = 0; i < count; i++)
            {
                given.Add(new Award(award) { InstanceId = AddCopy(player.Inventory, item.Id), Count = 1 });
            }
        }

        given.RemoveAll(award => award.Count == 0);
        if (given.Count > 0)
        {
            player.Raise(new Granted(given));
        }

        return given;
    }

    public static List<Award> Grant(this Player player, uint itemId, uint count = 1) =>
        player.Grant([new Award { Id = itemId, Count = count }]);

    /// <summary>For awards that were stored, as in a mail: leaves out a thing that the tables no longer have.</summary>
    public static List<Award> GrantStored(this Player player, IEnumerable<Award> awards) =>
        player.Grant(awards.Where(award => player.Tables.Item(award.Id) != null));

    /// <summary>Takes a table's price, or refuses the request. Of "900 candy for 720" it takes 720.</summary>
    /// <param name="offer">The table's row with the price.</param>
    /// <param name="donutsForCandy">Lets donuts make up for missing candy.</param>
    public static List<Consume> Pay(
        this Player player, IMessage offer, IEnumerable<Consume> price, uint times = 1, CandyRule? donutsForCandy = null)
    {
        player.Raise(new OfferTaken(offer));
        List<Consume> paid = [];
        foreach (Consume part in price)
        {
            ulong total = (ulong)(uint)(part.Para is [> 0 and var reduced, ..] ? reduced : part.Count) * times;
            Refuse.If(total > MaxCount);
            if (part.Id == Inventory.Candy && donutsForCandy is { } rule)
            {
                var split = CandySplit.Of((long)total, player.Inventory.CountOf(part.Id), player.Tables.Global.DiamondCoefficient, rule);
                paid.AddRange(player.Pay(Inventory.Candy, (uint)split.Candy));
                paid.AddRange(player.Pay(Inventory.Donuts, (uint)split.Donuts));
            }
            else
            {
                paid.AddRange(player.Pay(part.Id, (uint)total));
            }
        }

        return paid;
    }

    /// <summary>Takes from one stack or copy that is owned for good, or refuses the request.</summary>
    public static List<Consume> Pay(this Player player, uint itemId, uint count, ulong instanceId = 0)
    {
        if (count == 0)
        {
            return [];
        }

        CSDTItem? held = player.Inventory.Find(itemId, instanceId);
        Refuse.Unless(held is { SurviveTime: 0 } && held.Count >= count);
        held.Count -= count;
        if (held.Count == 0)
        {
            player.Inventory.Items.Remove(held);
        }

        return [new Consume { Id = itemId, Count = count, InstanceId = instanceId }];
    }

    /// <summary>Lends a thing, or extends a running loan, and returns the end. Refused for a thing that is owned for good.</summary>
    public static long Lend(this Player player, uint itemId, long nowSeconds, long forSeconds)
    {
        Refuse.If(player.Inventory.CountOf(itemId) > 0);
        CSDTItem loan = Entry(player.Inventory, itemId, 0);
        loan.Count = 1;
        return loan.SurviveTime = Math.Max(nowSeconds, loan.SurviveTime) + forSeconds;
    }

    /// <summary>Takes a lent thing back if its loan is over by that time.</summary>
    public static bool EndLoan(this Player player, uint itemId, long bySeconds) =>
        player.Inventory.Items.RemoveAll(item => item.Id == itemId && item.SurviveTime != 0 && item.SurviveTime <= bySeconds) > 0;

    private static uint AddToStack(Inventory inventory, uint id, long count)
    {
        uint added = (uint)Math.Min(count, MaxCount - inventory.CountOf(id));
        if (added > 0)
        {
            Entry(inventory, id, 0).Count += added;
        }

        return added;
    }

    private static ulong AddCopy(Inventory inventory, uint id)
    {
        ulong instance = 0;
        while (inventory.Find(id, instance) is { SurviveTime: 0 })
        {
            instance++;
        }

        CSDTItem copy = Entry(inventory, id, instance);
        copy.Count = 1;
        copy.SurviveTime = 0;
        return instance;
    }

    private static CSDTItem Entry(Inventory inventory, uint id, ulong instance)
    {
        if (inventory.Find(id, instance) is not { } entry)
        {
            inventory.Items.Add(entry = new CSDTItem { Id = id, InstanceId = instance });
        }

        return entry;
    }
}
