namespace Vexmoor.Simulation;

/// <summary>How many pieces of one identity a side has, and how many of its levels that makes active.</summary>
public sealed class IdentityBattleData
{
    public IdentityRes Res;

    /// <summary>Different pieces that count.</summary>
    public int Count;

    /// <summary>The count that the levels are judged on, after other synergies have changed it.</summary>
    public int ActiveCount;

    /// <summary>The number of active levels, counted from the first.</summary>
    public int EffectNum;

    public int MaxEffectNum => Res.Effects.Length > 0 ? Res.Effects[^1].Num : 0;

    public int NextEffectNum => EffectNum < Res.Effects.Length ? Res.Effects[EffectNum].Num : MaxEffectNum;

    public static IdentityBattleData? Find(List<IdentityBattleData> list, uint id)
    {
        foreach (IdentityBattleData entry in list)
        {
            if (entry.Res.ResId == id)
            {
                return entry;
            }
        }
        return null;
    }

    /// <summary>A new entry counts nothing yet. None when the id names no identity.</summary>
    public static IdentityBattleData? FindOrAdd(List<IdentityBattleData> list, uint id)
    {
        IdentityBattleData entry = Find(list, id);
        if (entry != null || BattleMetas.Instance.GetIdentityRes(id) is not { } res)
        {
            return entry;
        }

        entry = ObjectPool<IdentityBattleData>.DefaultAlloc();
        entry.Res = res;
        entry.Count = 0;
        entry.ActiveCount = 0;
        entry.EffectNum = 0;
        list.Add(entry);
        return entry;
    }

    /// <summary>The caller passes each different card once.</summary>
    public static void AddCard(List<IdentityBattleData> list, ChessmanCardRes card)
    {
        foreach (uint id in card.ChessmanUnitRes.Identities)
        {
            FindOrAdd(list, id)?.Count += 1;
        }
    }

    public static void RemoveCard(List<IdentityBattleData> list, ChessmanCardRes card, bool removeEmpty)
    {
        foreach (uint id in card.ChessmanUnitRes.Identities)
        {
            if (Find(list, id) is { } entry && --entry.Count == 0 && removeEmpty)
            {
                list.Remove(entry);
            }
        }
    }

    /// <summary>Counts the active levels anew. The other entries are read as they stand, so the order of the list matters.</summary>
    public int CheckEffectNum(List<IdentityBattleData> list)
    {
        EffectNum = 0;
        foreach (IdentityEffectRes level in Res.Effects)
        {
            if (BattleCommon.Check(level.CondOpt, ActiveCount, level.Num) && Meets(level.NeedCondition, list))
            {
                EffectNum++;
            }
        }
        return EffectNum;
    }

    private bool Meets(NeedCondition condition, List<IdentityBattleData> list) => condition switch
    {
        NeedCondition.None => true,
        NeedCondition.NonOherEffectiveRace => IsOnlyActive(IdentityType.Race, list),
        NeedCondition.NonOherEffectiveProfession => IsOnlyActive(IdentityType.Profession, list),
        _ => false,
    };

    private bool IsOnlyActive(IdentityType type, List<IdentityBattleData> list)
    {
        foreach (IdentityBattleData other in list)
        {
            if (other != this && other.Res.IdentityType == type && other.EffectNum > 0)
            {
                return false;
            }
        }
        return true;
    }
}
