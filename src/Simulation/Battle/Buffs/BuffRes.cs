namespace Vexmoor.Simulation;

/// <summary>The record of a lasting effect: its kind, its period and the actions of each of its levels.</summary>
public sealed class BuffRes
{
    /// <summary>The number of the record; the sources write it as id.</summary>
    public uint ResId;

    [NoEffect] public uint IconId;

    /// <summary>What the tools call it; players read its texts.</summary>
    public string Name;

    [NoEffect("texts")] public string Desc;
    public BuffEffectRes[] Effects = [];
    public BuffType BuffType;
    [NoEffect] public BuffFlag Flag;

    /// <summary>Whether the buff can be cleansed, and refused by immunities.</summary>
    public bool Removable = true;

    /// <summary>The period of the periodic effect; 0 or less means there is none.</summary>
    public int EffectIntervalMs;

    /// <summary>Runs in place of a level increase that finds the buff at its top level.</summary>
    public FunctionRes[] FullLvlFn = [];

    public BuffLevelInfo[] Acts = [new()];

    public string GetLocalizadName() => BattleServices.Texts.GetText($"Buff_{ResId}_Name");

    public string GetLocalizadDesc() => BattleServices.Texts.GetText($"Buff_{ResId}_Desc");

    public bool IsOfType(BuffTypeMask mask) => ((int)mask & (1 << (int)BuffType)) != 0;
}

/// <summary>One level of a buff.</summary>
public sealed class BuffLevelInfo
{
    /// <summary>0 or less means that the level never runs out.</summary>
    public int LifeTimeMs = 1000;

    public BuffActionRes[] Res = [];
}

public enum BuffType
{
    Default,
    Positive,
    Negative,
}

[Flags]
public enum BuffTypeMask
{
    Default = 1,
    Positive = 2,
    Negative = 4,
    All = 7,
}

[Flags]
public enum BuffFlag
{
    _ = 1,
    TimeEffectByAttr = 2,
}
