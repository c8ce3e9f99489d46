namespace Vexmoor.Simulation;

/// <summary>The lists from which dropped equipment is drawn.</summary>
public sealed class DropPool
{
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

public sealed class DropConfigElement
{
    public uint Key;
    public IdWeight[] RandList = [];
}
