namespace Vexmoor.Client;

/// <summary>The stage of the team mode, whose scene has room for two boards.</summary>
[BattleMode(BattleMode.VexmoorTeam)]
public sealed class TeamBattleStage : VexmoorBattleStage
{
    public override void SetScene(uint sceneId) => BoardScenes.Show("Scene_Team_01");
}
