namespace Vexmoor.Simulation;

/// <summary>Turns the entity steadily while it may move.</summary>
[ResMeta(typeof(ResMetaRotation))]
public sealed class ComRotation : UpdatingCom<ResMetaRotation>
{
    protected override FrameUpdatePriority Priority => FrameUpdatePriority.Move;

    public override void UpdateFrame()
    {
        if (Entity.Abnormity.CheckSelfCanMove())
        {
            Entity.Trans.Angle += Meta.RotSpeed * BattleArea.MsPerFrame / 1000;
        }
    }
}

public sealed class ResMetaRotation
{
    /// <summary>How far it turns in a second.</summary>
    [FixedRad] public long RotSpeed;
}
