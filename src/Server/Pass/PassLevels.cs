/*
 * Raises the level, stars and type of a player's season pass, and hands out its level awards.
 * Requests first go through PassRules.RunningOf, which refuses them while no pass runs. Passes
 * bought here and pass items granted elsewhere meet in Upgrade, so both follow the same rule.
 * Stars from items and from match results both climb through PassRules.AddStars, but only those
 * from matches count towards the weekly limit.
 */
namespace Vexmoor.Server;

/// <summary>Stars, levels and their awards, and the sale of the Golden Pass.</summary>
internal sealed class PassLevels(PassRules rules, Tables tables, World world)
{
    private IList<PassportData> Offers => tables.Get<PassportInfo>().Datas;

    [Handles(CSMsgID.REQ_GET_PASSPORT_LEVEL_AWARD)]
    private CSRspGetPassportLevelAward TakeAward(Player player, CSReqGetPassportLevelAward request)
    {
        SeasonPass pass = PassRules.RunningOf(player);
        PassportLevelAwardData row = Refuse.IfMissing(rules.AwardsOf(pass).FirstOrDefault(row => row.Level == request.Level));
        // The type comes from the request and may be a number without a name, so it is checked
        // before use.
        Refuse.If(row.Level > pass.Level || !Enum.IsDefined(request.GetType));
        Refuse.Unless(request.GetType == PASSPORTLEVALAWARD.LEVELAWARD_FREE || pass.IsGolden());
        List<Award> awards = pass.Take(row, request.GetType);
        // Nothing left to take is answered as already taken.
        Refuse.If(awards is [], RESULT.AWARDS_BE_GOTTEN);
        return new() { Awards = { player.Grant(awards) } };
    }

    [Handles(CSMsgID.REQ_BUY_PASSPORT_LEVEL)]
    private CSRspBuyPassportLevel BuyLevels(Player player, CSReqBuyPassportLevel request)
    {
        SeasonPass pass = PassRules.RunningOf(player);
        Refuse.If(request.Level == 0 || pass.Level >= rules.Ladder.TopLevel);
        // Takes the tables as a parameter, so that the same price can be worked out from others
        // than the current ones.
        uint PriceBy(Tables tables) =>
            PassRules.LadderOf(tables).PriceOf(request.Level, pass.Level, pass.Stars, tables.Common.BattleStarPriceCount);
        uint price = PriceBy(tables);
        // The test reads the pass's level and stars when it is called, so the event must come
        // before AddLevels raises the level.
        player.Raise(new OfferTaken(shown => PriceBy(shown) == price));
        // The level is a number of levels to add, not a target. The answer carries the new level,
        // so TellLevel is not called.
        AddLevels(pass, request.Level);
        return new() { Consumes = { player.Pay(Inventory.Donuts, price) }, NewLevel = pass.Level };
    }

    [Handles(CSMsgID.REQ_UPGRADE_PASSPORT)]
    private CSRspUpgradePassport BuyPass(Player player, CSReqUpgradePassport request)
    {
        SeasonPass pass = PassRules.RunningOf(player);
        bool isPaymentOpen = world.Get<Settings>().Payment;
        PURCHASETYPE sale = isPaymentOpen ? PURCHASETYPE.PURCHASE_INTERNATIONAL : PURCHASETYPE.PURCHASE_INLAND;
        // The payment setting picks the kind of sale, and an id that exists only for the other
        // kind is refused.
        PassportData offer = Refuse.IfMissing(Offers.FirstOrDefault(row => row.Id == request.Id && row.PurchaseType == sale));
        Refuse.If(pass.IsGolden() || offer.Type < PASSPORTTYPE.PASSPORT_ADVANCE);
        // All levels of the offer must fit. With a top level of 100 and an offer of 10, level 90
        // may buy and 91 may not.
        Refuse.If(pass.Level + offer.ShowUpLevel > rules.Ladder.TopLevel);
        List<Consume> paid = player.Pay(offer, offer.Consumes.Take(1), donutsForCandy: isPaymentOpen ? CandyRule.AllCandy : null);
        // The type is raised before the awards are granted. If they hold the pass item itself,
        // Apply then finds no higher type and adds no levels a second time.
        Upgrade(player, pass, offer);
        return new() { Consumes = { paid }, Awards = { player.Grant(offer.Awards) } };
    }

    // Stars and passes are items, and may also come by mail or from the store.
    [Hears]
    private void Apply(Player player, Granted granted)
    {
        foreach (Award award in granted.Awards)
        {
            ITEMTYPE type = tables.TypeOf(award.Id);
            if (type is not (ITEMTYPE.BATTLE_STAR or ITEMTYPE.ADVANCED_PASSPORT) || player.Get<SeasonPass>() is not { Season: not 0 } pass)
            {
                continue;
            }

            if (type == ITEMTYPE.ADVANCED_PASSPORT)
            {
                // A pass item that no offer contains still raises the type, but with an empty
                // offer it adds no levels.
                PassportData? offer = Offers.FirstOrDefault(row => row.Awards.Any(sold => sold.Id == award.Id));
                Upgrade(player, pass, offer ?? new PassportData { Type = PASSPORTTYPE.PASSPORT_ADVANCE });
                continue;
            }

            uint before = pass.Level;
            rules.AddStars(pass, award.Count);
            TellLevel(player, pass, before);
        }
    }

    // The result carries the new level, so no notice follows.
    [Hears]
    private void AddMatchStars(Player player, ResultSent sent)
    {
        SeasonPass pass = player.Get<SeasonPass>();
        CSNtfPvpStatus result = sent.Result;
        uint limit = rules.WeekStarLimitOf(pass);
        // The inner Min keeps the unsigned subtraction from wrapping when the week is already over
        // the limit. With a limit of 50 and 45 stars this week, a gain of 10 becomes 5. Without a
        // running pass the limit is 0, and so is the gain.
        result.ChangeStar = Math.Min(result.ChangeStar, limit - Math.Min(limit, pass.WeekStars));
        pass.WeekStars += result.ChangeStar;
        rules.AddStars(pass, result.ChangeStar);
        result.PassportLevel = pass.Level;
        result.CurrencyStar = pass.Stars;
        result.WeekStar = pass.WeekStars;
    }

    [Hears]
    private static void ResetWeek(Player player, WeekBegan week) => player.Get<SeasonPass>().WeekStars = 0;

    private static void TellLevel(Player player, SeasonPass pass, uint before)
    {
        if (pass.Level != before)
        {
            player.Notify(new CSNtfUpgradeBattleStage { Level = pass.Level, BattleStar = pass.Stars });
        }
    }

    /// <summary>
    /// The sum is made as a long, so a huge count cannot wrap before it is cut to the top level.
    /// </summary>
    private void AddLevels(SeasonPass pass, uint count) => pass.Level = (uint)Math.Min((long)pass.Level + count, rules.Ladder.TopLevel);

    private void Upgrade(Player player, SeasonPass pass, PassportData offer)
    {
        // A pass never goes down, and the same type twice brings its levels only once.
        if (offer.Type <= pass.Type)
        {
            return;
        }

        uint before = pass.Level;
        pass.Type = offer.Type;
        AddLevels(pass, offer.ShowUpLevel);
        TellLevel(player, pass, before);
    }
}
