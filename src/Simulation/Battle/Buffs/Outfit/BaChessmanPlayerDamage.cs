namespace Vexmoor.Simulation;

public sealed class BaChessmanPlayerDamageMeta;

/// <summary>Marks a unit that strikes the losing player. Records may name it; it changes no rule.</summary>
[ResMeta(typeof(BaChessmanPlayerDamageMeta))]
public sealed class BaChessmanPlayerDamage : BuffAction<BaChessmanPlayerDamageMeta>;
