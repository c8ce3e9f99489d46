namespace Vexmoor.Simulation;

public sealed class FcFollowEntityMeta
{
    /// <summary>The slot of the one that follows.</summary>
    public FsParamIndex Ent;

    /// <summary>The slot of the one that is followed.</summary>
    public FsParamIndex Target = FsParamIndex.Param1;

    /// <summary>How far from it the follower is kept, in cells.</summary>
    public FsVecParam Offset = new();

    /// <summary>The kind of move that this counts as.</summary>
    public TransformType TransType = TransformType.Move;

    /// <summary>Stay put while the followed entity is rooted.</summary>
    public bool CheckForbidMove;

    /// <summary>Take over the followed entity's angle.</summary>
    public bool AdjustDir;
}

/// <summary>Keeps an entity at an offset from another.</summary>
[ResMeta(typeof(FcFollowEntityMeta))]
public sealed class FcFollowEntity : FunctionClip<FcFollowEntityMeta>
{
    protected override void OnStart() => Follow(turn: false);

    protected override void OnUpdate(int timeMs) => Follow(Meta.AdjustDir);

    private void Follow(bool turn)
    {
        if (Param.GetEntity(Meta.Ent) is not { } follower || Param.GetEntity(Meta.Target) is not { } leader
            || (Meta.CheckForbidMove && !leader.Abnormity.CheckCanMove()))
        {
            return;
        }

        follower.Trans.SetPosition(leader.Trans.Pos + Meta.Offset.GetVec(Param), Meta.TransType, null);
        if (turn)
        {
            follower.Trans.SetAngle(leader.Trans.Angle, null);
        }
    }
}
