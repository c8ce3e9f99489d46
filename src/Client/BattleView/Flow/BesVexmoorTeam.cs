namespace Vexmoor.Client;

/// <summary>Shows the final place of the local player's team until the screen is closed.</summary>
[BattleMode(BattleMode.VexmoorTeam)]
public sealed class BesVexmoorTeam : GesSurvival;
