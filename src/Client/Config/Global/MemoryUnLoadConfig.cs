namespace Vexmoor.Client;

/// <summary>How often a match clears unused assets: below each amount of memory, in gigabytes, every so many rounds.</summary>
public sealed class MemoryUnLoadConfig
{
    public bool Enable;
    public int MinMemory = 1;
    public int MinClearRound = 5;
    public int MidMemory = 2;
    public int MidClearRound = 10;
    public int MaxMemory = 4;
    public int MaxClearRound = 20;
}
