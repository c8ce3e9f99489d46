/*
 * Groups the players of a camp, so that a team's end and its summed attributes, by which it is
 * ranked, follow from its players.
 */
namespace Vexmoor.Simulation;

/// <summary>The players of one camp.</summary>
public sealed class BattleTeam(uint campId)
{
    public readonly uint CampId = campId;
    public readonly List<BattlePlayer> PlayerList = [];

    /// <summary>
    /// Also true for a team without players.
    /// </summary>
    public bool IsFinish => PlayerList.TrueForAll(static player => player.IsFinish);

    public int GetSumAttr(BattlePlayerAttrType attrType)
    {
        int sum = 0;
        foreach (BattlePlayer player in PlayerList)
        {
            sum += player[attrType].Value;
        }

        return sum;
    }
}

/// <summary>The place that a camp has reached.</summary>
public readonly record struct BattleTeamResultData(uint CampId, uint Rank);

public enum BattlePlayerAttrType
{
    Hp,
    Gold,
    Level,
    Exp,
    Count,
}
