namespace Vexmoor.Client;

/// <summary>The awards of the pass as goods to show.</summary>
public static class BPGoods
{
    /// <summary>Null for no award or an unknown item.</summary>
    /// <param name="donutsAsCandy">Shows donuts as the candy that they are worth.</param>
    public static GoodsData? Of(Award? award, bool donutsAsCandy = false) =>
        award == null ? null
        : donutsAsCandy && award.Id == BattlePassportMgr.DonutsId
            ? GoodsData.Create(BattlePassportMgr.CandyId, (int)MathF.Ceiling(award.Count * SelfPlayerInfo.Instance.DiamondCoefficient))
        : GoodsData.Create(award.Id, (int)award.Count);

    /// <summary>Place 0 of a level is its free award, 1 and 2 are its golden ones.</summary>
    public static GoodsData? Of(BattlePassportLvData level, int place) => Of(
        place == 0 ? level.BaseData.Awards.FirstOrDefault() : level.BaseData.ChargeAwards.ElementAtOrDefault(place - 1),
        Util.IsChina(SelfPlayerInfo.Instance.UserId));
}
