namespace Vexmoor.Simulation;

public sealed class FcLockEntityDirMeta
{
    /// <summary>The first entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>How many entities.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>Where they face, read anew in every frame.</summary>
    public FsDirParam Dir = new();
}

/// <summary>Keeps a run of entities turned one way.</summary>
[ResMeta(typeof(FcLockEntityDirMeta))]
public sealed class FcLockEntityDir : FunctionClip<FcLockEntityDirMeta>
{
    protected override void OnStart() => OnUpdate(0);

    protected override void OnUpdate(int timeMs) => FcSetEntityDir.Turn(Param, Meta.Ent, Count(Meta.Cnt), Meta.Dir);
}
