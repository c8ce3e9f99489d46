namespace Vexmoor.Workbench;

/// <summary>The developers' panels, each over what it acts on.</summary>
public sealed class DebugPanelsScene : SeatedScene
{
    // Its rows are as long as a developer's input, and their panel covers the match's own.
    protected internal override bool IsSampleSheet => true;

    public void Figure()
    {
        Assets.Load<Template>("Developer/Camera")!.Instantiate();
        Assets.Load<Template>("Developer/RoleModelShow")!.Instantiate();
        Driver.Tap("创建棋子/m_Button");
        FrameLoop.Advance(0.5);
    }

    public void Match()
    {
        Sit(round: 3);
        BattleDebugPanel.CreateDebugPanel();
        FrameLoop.Advance(0.5);
    }

    public void Shop()
    {
        Sit(round: 3);
        Assets.Load<Template>("Developer/TestPanel")!.Instantiate();
        FrameLoop.Advance(0.5);
    }

    protected internal override void Close()
    {
        BattleDebugPanel.DestoryDebugPanel();
        base.Close();
    }
}
