namespace Vexmoor.Client;

/// <summary>The same for the local player's team.</summary>
[BattleMode(BattleMode.VexmoorTeam)]
public sealed class BesVexmoorTeam : GesSurvival;
