namespace Vexmoor.Simulation;

/// <summary>An id with its weight in a random choice.</summary>
public class IdWeight
{
    /// <summary>What can be drawn.</summary>
    public uint Id;

    /// <summary>Its part in the sum of all weights.</summary>
    public int Weight = 100;

    /// <summary>One draw; 0, without a draw, when no entry has weight.</summary>
    public static uint GetRandId(IdWeight[] entries, IRandom random) => Pick(entries, null, random);

    public static uint GetRandId(IdWeight[] entries, uint ignoreId, IRandom random) => Pick(entries, ignoreId, random);

    private static uint Pick(IdWeight[] entries, uint? ignoreId, IRandom random)
    {
        int total = 0;
        foreach (IdWeight entry in entries ?? [])
        {
            total += entry.Id == ignoreId ? 0 : entry.Weight;
        }

        int roll = random.NextInt(total);
        foreach (IdWeight entry in entries ?? [])
        {
            if (entry.Id != ignoreId && (roll -= entry.Weight) < 0)
            {
                return entry.Id;
            }
        }

        return 0;
    }
}

/// <summary>A weighted id that names an entity kind.</summary>
public sealed class EntityIdWeight : IdWeight;
