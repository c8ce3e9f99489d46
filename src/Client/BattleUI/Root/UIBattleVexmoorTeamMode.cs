namespace Vexmoor.Client;

/// <summary>The screen of a team match. It adds the swipe to the teammate's board, and its template the vote to give up.</summary>
[BattleModeUI]
[BattleMode(BattleMode.VexmoorTeam)]
[ResourceConfig("UI/Prefabs/Battle/Mode/UIBattleVexmoorTeam", true)]
public sealed class UIBattleVexmoorTeamMode : UIBattleVexmoorMode
{
    public UIScrollSlider ScrollSlider_TouchMove = null!;

    public override void Initialize()
    {
        base.Initialize();
        InputListenerManager.RegisterIgnoreObject(ScrollSlider_TouchMove.SceneObject);
    }

    public override void Uninitialize()
    {
        base.Uninitialize();
        InputListenerManager.UnRegisterIgnoreObject(ScrollSlider_TouchMove.SceneObject);
    }

    protected override void CreatePresenter() => UITeamVexmoormanPresenter.CreateInstance();

    protected override void CreateHandRow() => UITeamChessmanPresenterPanel.CreateInstance(CardsPanelPoint);
}
