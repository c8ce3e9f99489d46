using System.Security.Cryptography;
using System.Text.Json;

namespace Vexmoor.Server;

/// <summary>
/// The practice store, which takes no money and so believes the game that an order is paid. An order is open from its id to the
/// first report of its result; only that report delivers.
/// </summary>
internal sealed class PracticeOrders(World world, Tables tables)
{
    private const CHANELTYPE Channel = CHANELTYPE.CHANELTYPE_PLD;
    private const int MostOpenOrders = 50;
    private const int SmallPack = 1, SupplyPack = 3;
    private const string Paid = "0";
    private const string Undecided = "3";

    private static string? ResultIn(string info)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(info)?.GetValueOrDefault("result");
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private ChargeData? Product(uint id) =>
        tables.Get<ChargeInfo>().Datas.FirstOrDefault(row => row.Id == id && row.ChannelType == Channel);

    [Handles(CSMsgID.REQ_APPLY_ORDER_ID)]
    private CSRspApplyOrderId Open(Player player, CSReqApplyOrderId request)
    {
        Refuse.Unless(world.Get<Settings>().Payment, RESULT.FUNCTION_NOT_OPEN);
        Refuse.Unless(request.ChannelType == Channel);
        ChargeData product = Refuse.IfMissing(Product(request.GoodsId));
        player.Raise(new OfferTaken(product));
        Purchases purchases = player.Get<Purchases>();
        Refuse.If(purchases.WelcomePacks.Contains(product.Id));
        Refuse.If(product.Type == CHARGETYPE.CHARGE_PASSPORT && PassRules.RunningOf(player).IsGolden());

        // The supply pack only makes up the difference to the small one.
        Refuse.If(product is { Type: CHARGETYPE.CHARGE_FIRST, PrivatePara: SupplyPack }
            && !purchases.WelcomePacks.Any(id => Product(id)?.PrivatePara == SmallPack));

        // A welcome pack is sold once, so a newer order for it replaces the older.
        purchases.Open.RemoveAll(order => product.Type == CHARGETYPE.CHARGE_FIRST && order.GoodsId == product.Id);
        var order = new Order($"practice-{RandomNumberGenerator.GetHexString(16, lowercase: true)}", product.Id);
        purchases.Open.Add(order);
        purchases.Open.RemoveRange(0, Math.Max(0, purchases.Open.Count - MostOpenOrders));
        return new() { OrderId = order.Id, GoodsId = product.Id };
    }

    /// <summary>A report of an order that is not open succeeds and does nothing: the game repeats it until it has an answer.</summary>
    [Handles(CSMsgID.REQ_REPORT_ORDER_INFO)]
    private CSRspReportOrderInfo Close(Player player, CSReqReportOrderInfo request)
    {
        string result = Refuse.IfMissing(ResultIn(request.Info));
        List<Order> open = player.Get<Purchases>().Open;
        if (result != Undecided && open.Find(order => order.Id == request.OrderId) is { } closed)
        {
            open.Remove(closed);
            if (result == Paid)
            {
                Deliver(player, closed.Id, Refuse.IfMissing(Product(closed.GoodsId)));
            }
        }

        return new();
    }

    /// <summary>No store gives receipts here.</summary>
    [Handles(CSMsgID.REQ_REPORT_PAY_RESPONSE)]
    private CSRspReportPayResponse VerifyReceipt(Player player) => new() { Result = PAYRESULT.PAYRESULT_NO_ORDER_DATA };

    [Hears]
    private void Fill(Player player, LoggingIn login) =>
        login.Answer.FirstCharge.Add(player.Get<Purchases>().WelcomePacks.ToDictionary(id => id, _ => 1u));

    private void Deliver(Player player, string orderId, ChargeData product)
    {
        if (product.Type == CHARGETYPE.CHARGE_FIRST)
        {
            player.Get<Purchases>().WelcomePacks.Add(product.Id);
        }

        // Granting may raise notices of its own, such as that of a new pass, and these must follow the delivery.
        var delivery = new CSNtfPay { OrderId = orderId, GoodsId = product.Id };
        player.Notify(delivery);
        delivery.DiamondAwards.Add(player.Grant(Inventory.Donuts, product.Diamond));
        delivery.GivenAwards.Add(player.Grant(Inventory.Donuts, product.ExtraDiamond));
        (product.Type == CHARGETYPE.CHARGE_PASSPORT ? delivery.PassportAwards : delivery.GivenAwards).Add(player.Grant(product.Awards));
    }

    private sealed record Order(string Id, uint GoodsId);

    [Stored("purchases")]
    private sealed class Purchases
    {
        /// <summary>Oldest first.</summary>
        public List<Order> Open { get; } = [];

        public HashSet<uint> WelcomePacks { get; } = [];
    }
}
