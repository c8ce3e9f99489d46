/*
 * Checks that what is offered can be drawn or bought, and that its chances add up. Wheels, chests
 * and shelves of packs all end in RequirePool, which holds the one rule for weights. Wheels and
 * packs are also compared in both directions with the rows that refer to them, so neither side is
 * left without the other. For products the order of the rows is itself a rule, so sorting that
 * table can break it.
 */
using Google.Protobuf;

namespace Vexmoor.ContentBuilder;

/// <summary>Wheels, chests, gift packs and what is sold for money.</summary>
internal sealed class ShopChecks(TableSet tables)
{
    /// <summary>
    /// The sum that the weights of a pool must reach, so a weight of 250 is a share of 2.5 percent.
    /// </summary>
    private const int Certain = 10_000;
    private const int LeastPrizes = 8;

    public void Run()
    {
        CheckWheels();
        CheckPacks();
        CheckProducts();
        foreach (IGrouping<uint, RandChestAward> pool in tables.Get<RandChestAwardInfo>().Datas.GroupBy(prize => prize.PoolId))
        {
            // A prize without an AwardItem is passed on with weight 0, which RequirePool rejects,
            // so one test finds both a missing prize and a missing weight.
            RequirePool(pool.First(), pool.Select(prize => prize.AwardItem == null ? 0 : prize.Weight));
        }
    }

    private void CheckWheels()
    {
        IList<EggData> wheels = tables.Get<EggInfo>().Datas;
        ILookup<uint, EggAward> prizes = tables.Get<EggAwardInfo>().Datas.ToLookup(prize => prize.EggId);
        tables.RequireUnique(wheels, wheel => wheel.Id, "Id");
        // Starts from the prizes to find those whose wheel does not exist; the loop after it
        // starts from the wheels and so also reaches those without prizes.
        foreach (IGrouping<uint, EggAward> ofWheel in prizes)
        {
            tables.Require(wheels.Any(wheel => wheel.Id == ofWheel.Key), ofWheel.First(), $"There is no wheel {ofWheel.Key}.");
            // Each pool type of a wheel is a draw of its own, so each must reach the full sum by
            // itself.
            foreach (IGrouping<EGGPOOLTYPE, EggAward> pool in ofWheel.GroupBy(prize => prize.PoolType))
            {
                RequirePool(pool.First(), pool.Select(prize => prize.AwardItem == null ? 0 : prize.Weight));
            }
        }

        foreach (EggData wheel in wheels)
        {
            CheckWheel(wheel, prizes[wheel.Id].ToLookup(prize => prize.PoolType));
        }
    }

    private void CheckWheel(EggData wheel, ILookup<EGGPOOLTYPE, EggAward> pools)
    {
        // Compares the texts, which works because the larger units of time are written first.
        // Equal times fail.
        tables.Require(wheel.BeginTime != "" && string.CompareOrdinal(wheel.BeginTime, wheel.EndTime) < 0, wheel,
            "BeginTime must lie before EndTime.");
        // Order matters: the price of one turn stands first, that of several second, and there is
        // no third.
        tables.Require(wheel.BuyHeadPicConsume is [{ Count: 1, Consumes.Count: > 0 }, { Count: > 1, Consumes.Count: > 0 }], wheel,
            "BuyHeadPicConsume needs the price of one turn and the price of several.");
        tables.Require(pools[EGGPOOLTYPE.POOL_COMMON].Count() >= LeastPrizes
            && pools.SelectMany(pool => pool).Any(prize => prize.IsDisplay), wheel,
            $"A wheel needs {LeastPrizes} common prizes, and one to feature.");

        Award[] bought = [.. wheel.BuyHeadPicAwards, .. wheel.BuyHeadPicGiveAwards];
        // Adds up what the purchase and its gift bring of the same item. If a turn costs 10
        // tickets, 8 bought and 2 given are enough. Each item that a turn costs must be covered.
        bool paysForTurn = wheel.EggLotteryConsumes.All(cost =>
            bought.Where(award => award.Id == cost.Id).Sum(award => award.Count) >= cost.Count);
        tables.Require(wheel.EggLotteryConsumes.Count > 0 && paysForTurn, wheel, "A purchase must bring the tickets that a turn uses.");

        ITEMQUALITY least = tables.Get<CommonInfo>().EggMinimumQuality;
        // A GuaranteeCount of 0 needs no such pool, but if there is one, its prizes are still
        // checked below.
        tables.Require(wheel.GuaranteeCount == 0 || pools.Contains(EGGPOOLTYPE.POOL_MIN_GUARANTEE), wheel,
            "The sure prize needs its pool.");
        foreach (EggAward sure in pools[EGGPOOLTYPE.POOL_MIN_GUARANTEE])
        {
            // A missing prize or an unknown item leads to a null quality, and comparing null with
            // >= gives false, so both are reported.
            tables.Require(tables.Items.GetValueOrDefault(sure.AwardItem?.Id ?? 0)?.Quality >= least, sure,
                $"A sure prize is {least} or better.");
        }
    }

    private void CheckPacks()
    {
        IList<GoodsDetail> packs = tables.Get<GoodsInfo>().Datas;
        // The ids that stand on some shelf. Packs are tested against this set here, and the
        // entries of the shelves against the packs further down.
        HashSet<uint> sold = [.. tables.Get<GoodsRandInfo>().Datas.SelectMany(shelf => shelf.RandLibs).Select(entry => entry.Id)];
        tables.RequireUnique(packs, pack => pack.Id, "Id");
        foreach (GoodsDetail pack in packs)
        {
            tables.Require(sold.Contains(pack.Id), pack,
                $"Pack {pack.Id} is on no shelf, so nobody could buy it. Add it to the RandLibs of a row in tables/goodsrandinfo.yaml.");
            tables.Require(pack is { Name: not "", Desc: not "", Icon: not "", Background: not "", Awards.Count: > 0 }, pack,
                "A pack needs Name, Desc, Icon, Background and Awards.");
            // One price with one number in Para, the sum paid. Paying the full price is allowed
            // here, unlike for a pass offer on sale.
            tables.Require(pack.Consumes is [{ Para: [> 0 and var paid] } price] && paid <= price.Count, pack,
                "A pack needs its full price and the price paid, which is not higher: 900 candy for 720.");
        }

        tables.RequireUnique(tables.Get<GoodsRandInfo>().Datas, stock => stock.Uid, "Uid");
        foreach (GoodsRandData stock in tables.Get<GoodsRandInfo>().Datas)
        {
            RequirePool(stock, stock.RandLibs.Select(entry => entry.Weight));
            tables.Require(stock.DropCount <= stock.RandLibs.Count, stock, "DropCount is higher than the number of packs.");
            foreach (RandLib entry in stock.RandLibs)
            {
                tables.Require(packs.Any(pack => pack.Id == entry.Id), entry, $"There is no pack {entry.Id}.");
            }
        }
    }

    private void CheckProducts()
    {
        IList<ChargeData> products = tables.Get<ChargeInfo>().Datas;
        tables.RequireUnique(products, product => (product.ChannelType, product.Id), "Id");
        // Fills up as the rows are read, so a welcome pack fails only if a pass of the same
        // channel stands above it. Passes of other channels do not matter.
        HashSet<CHANELTYPE> passSeen = [];
        foreach (ChargeData product in products)
        {
            tables.Require(product is { Price: > 0, Diamond: > 0, ChannelInfo: not "" }, product,
                "A product needs Price, Diamond and ChannelInfo.");
            if (product.Type == CHARGETYPE.CHARGE_PASSPORT)
            {
                passSeen.Add(product.ChannelType);
            }

            // Both kinds use PrivatePara 3, and the first row with it is taken for the welcome pack.
            bool isLate = product.Type == CHARGETYPE.CHARGE_FIRST && passSeen.Contains(product.ChannelType);
            tables.Require(!isLate, product, "Welcome packs must stand before the passes.");
        }
    }

    private void RequirePool(IMessage where, IEnumerable<uint> weights)
    {
        // The weights are summed as long, so large ones do not wrap around. The sequence is read
        // again below, so callers must pass one that can be repeated.
        long sum = weights.Sum(weight => weight);
        tables.Require(!weights.Contains(0u), where, "Each entry of this pool needs its prize and a Weight.");
        tables.Require(sum == Certain, where, $"The weights of this pool add up to {sum}. They must add up to {Certain}.");
    }
}
