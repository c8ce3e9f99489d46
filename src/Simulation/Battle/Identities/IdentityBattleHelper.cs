namespace Vexmoor.Simulation;

/// <summary>A card and how many copies of it there are, of whatever stars.</summary>
public sealed class ChessmanCardCountData
{
    public ChessmanCardRes Res;
    public int Count;
}

/// <summary>The synergies that any list of cards would give, for bots and previews.</summary>
public static class IdentityBattleHelper
{
    /// <summary>Levels of a later pass than this never act.</summary>
    public const uint MaxOrder = 32;

    public static List<IdentityBattleData> GetActiveIdentitys(List<uint> entityIds)
    {
        return GetActiveIdentitys([.. entityIds.Select(ChessmanCardResManager.Instance.GetResByEntityId).OfType<ChessmanCardRes>()]);
    }

    public static List<IdentityBattleData> GetActiveIdentitys(List<ChessmanCardRes> cards)
    {
        List<IdentityBattleData> identities = [];
        foreach (ChessmanCardRes card in cards.DistinctBy(card => card.CardResId))
        {
            IdentityBattleData.AddCard(identities, card);
        }

        foreach (IdentityBattleData entry in identities)
        {
            entry.ActiveCount = entry.Count;
        }

        for (uint order = 0, highest = 0; order <= Math.Min(highest, MaxOrder); order++)
        {
            // By index: a counting effect may append an entry.
            for (int i = 0; i < identities.Count; i++)
            {
                highest = Math.Max(highest, ApplyCounters(identities[i], order, identities));
            }
        }
        return identities.FindAll(entry => entry.EffectNum > 0);
    }

    public static void AddChessmanCard(List<ChessmanCardCountData> list, ChessmanCardRes card)
    {
        if (list.Find(entry => entry.Res.CardResId == card.CardResId) is { } known)
        {
            known.Count++;
        }
        else
        {
            list.Add(new ChessmanCardCountData { Res = card, Count = 1 });
        }
    }

    /// <summary>Returns the last pass that the identity takes part in.</summary>
    private static uint ApplyCounters(IdentityBattleData entry, uint order, List<IdentityBattleData> identities)
    {
        uint highest = 0;
        int active = entry.CheckEffectNum(identities);
        foreach ((int index, IdentityEffectRes level) in entry.Res.Effects.Index())
        {
            highest = Math.Max(highest, level.Order);
            if (index < active && level.Order == order)
            {
                level.EftInstance?.ApplyOnCalcIdentityCount(entry.Res.ResId, level, identities);
            }
        }
        return highest;
    }
}
