namespace Vexmoor.Server;

/// <summary>A player's first name, and the later ones that cost.</summary>
internal sealed class Names(Tables tables, BadWords badWords)
{
    [Handles(CSMsgID.REQ_USERNAME_SET)]
    private CSRspUserNameSet Rename(Player player, CSReqUserNameSet request)
    {
        string name = request.UserName;
        Refuse.Unless(name.Length <= tables.Common.UserNameMaxLen && name.All(NameRules.Allows)
            && name.Any(unit => unit is < '1' or > '8'));
        Refuse.If(badWords.AreIn(name), RESULT.DIRTY_WORD);
        Refuse.Unless(name != player.Account.Name && player.TryRename(name));

        uint count = ++player.Get<Renames>().Count;
        IList<SetNameData> prices = tables.Get<SetNameInfo>().Datas;
        SetNameData price = prices.FirstOrDefault(row => row.Count == count) ?? prices.LastOrDefault() ?? new();

        // The first name is no purchase, which would be refused to a game of another release: its player could never enter the town.
        List<Consume> paid = price.Consumes.Count == 0 ? [] : player.Pay(price, price.Consumes, donutsForCandy: CandyRule.DonutsInFull);
        return new() { Count = count, Consumes = { paid } };
    }

    [Hears]
    private static void Fill(Player player, LoggingIn login) => login.Answer.Extra.SetNameCount = player.Get<Renames>().Count;

    [Stored("renames")]
    private sealed class Renames
    {
        public uint Count { get; set; }
    }
}
