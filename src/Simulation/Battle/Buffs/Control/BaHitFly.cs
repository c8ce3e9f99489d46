/*
 * Forbids moving, skills and attacks from start to stop, while UpdateFrame sets the owner's height
 * each frame so that it is back at 0 when the buff's time runs out.
 */
namespace Vexmoor.Simulation;

public sealed class BaHitFlyMeta;

/// <summary>Knocks the owner up: it can do nothing until it lands, when the buff ends.</summary>
[ResMeta(typeof(BaHitFlyMeta))]
public sealed class BaHitFly : BuffAction<BaHitFlyMeta>
{
    public override BuffActionFlag Flag => BuffActionFlag.Ctrl | BuffActionFlag.MoveLimit;

    public override bool NeedUpdateFrame => true;

    public override void UpdateFrame()
    {
        int leftMs = Buff.LeftTimeMs;
        // The last frame goes straight to 0, which also keeps Leap from dividing by 0. Before
        // that, with 500 ms left and frames of 50 ms, a step covers a tenth of the gap to Leap's
        // fall height.
        Owner.Trans.HeightPos = leftMs <= Area.MsPerFrame ? 0 : Leap.NextHeight(Owner.Trans.HeightPos, leftMs, Area.MsPerFrame);
    }

    protected override void OnStart()
    {
        EntityAbnormity status = Owner.Abnormity;
        status.Add(EntityAbnormityType.ForbidMove);
        status.Add(EntityAbnormityType.ForbidSkill);
        status.Add(EntityAbnormityType.ForbidAttack);
    }

    protected override void OnStop()
    {
        EntityAbnormity status = Owner.Abnormity;
        status.Remove(EntityAbnormityType.ForbidMove);
        status.Remove(EntityAbnormityType.ForbidSkill);
        status.Remove(EntityAbnormityType.ForbidAttack);
        Owner.Trans.HeightPos = 0;
    }
}
