using System.Reflection;

namespace Vexmoor.Simulation;

/// <summary>The kinds of match.</summary>
public enum BattleMode
{
    None,

    /// <summary>Everybody alone.</summary>
    Vexmoor,

    /// <summary>Two players a camp.</summary>
    VexmoorTeam,

    Max,
}

/// <summary>Ties a context, stage or screen class to a mode.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class BattleModeAttribute(BattleMode mode) : Attribute
{
    public BattleMode Mode { get; } = mode;

    /// <summary>The class's own mode, else the inherited one, else <see cref="BattleMode.Max"/>.</summary>
    public static BattleMode Get(Type type) => type.GetCustomAttribute<BattleModeAttribute>(true)?.Mode ?? BattleMode.Max;
}
