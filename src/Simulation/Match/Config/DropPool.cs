namespace Vexmoor.Simulation;

/// <summary>The lists from which dropped equipment is drawn.</summary>
public sealed class DropPool
{
    /// <summary>The lists, each with a number of its own.</summary>
    public DropConfigElement[] DropConfigs = [];

    /// <summary>The first list of that key, or null.</summary>
    public IdWeight[]? GetRandList(uint key)
    {
        foreach (DropConfigElement element in DropConfigs)
        {
            if (element.Key == key)
            {
                return element.RandList;
            }
        }

        return null;
    }
}

/// <summary>A list of equipment that drops from it by weight.</summary>
public sealed class DropConfigElement
{
    /// <summary>Its number, which <see cref="FnDropEquipment"/> names.</summary>
    public uint Key;

    /// <summary>What drops, by weight. The id 0 is nothing.</summary>
    public IdWeight[] RandList = [];
}
