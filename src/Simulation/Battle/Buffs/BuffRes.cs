namespace Vexmoor.Simulation;

/// <summary>The record of a lasting effect: its kind, its period and the actions of each of its levels.</summary>
public sealed class BuffRes
{
    /// <summary>Its number, which the build gives it unless it is written here.</summary>
    public uint ResId;

    [NoEffect] public uint IconId;

    /// <summary>What the tools call it; players read its texts.</summary>
    public string Name;

    [NoEffect("texts")] public string Desc;

    /// <summary>Shown on its owner while it lasts.</summary>
    public BuffEffectRes[] Effects = [];

    /// <summary>Whether it helps or harms, for what cleanses and refuses buffs.</summary>
    public BuffType BuffType;

    [NoEffect] public BuffFlag Flag;

    /// <summary>Whether the buff can be cleansed, and refused by immunities.</summary>
    public bool Removable = true;

    /// <summary>The period of the periodic effect; 0 or less means there is none.</summary>
    public int EffectIntervalMs;

    /// <summary>Runs in place of a level increase that finds the buff at its top level.</summary>
    public FunctionRes[] FullLvlFn = [];

    /// <summary>Its levels, from level 1 on. When several gave it, the highest level among theirs works.</summary>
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

    /// <summary>What it does at this level.</summary>
    public BuffActionRes[] Res = [];
}

/// <summary>Whether a buff helps or harms.</summary>
public enum BuffType
{
    /// <summary>Neither; only what names all types touches it.</summary>
    Default,

    Positive,
    Negative,
}

/// <summary>Types of buffs.</summary>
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
