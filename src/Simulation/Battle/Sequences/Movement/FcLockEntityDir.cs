namespace Vexmoor.Simulation;

public sealed class FcLockEntityDirMeta
{
    public FsParamIndex Ent;
    public FsIntParam Cnt = new(1);
    public FsDirParam Dir = new();
}

/// <summary>Keeps a run of entities turned one way.</summary>
[ResMeta(typeof(FcLockEntityDirMeta))]
public sealed class FcLockEntityDir : FunctionClip<FcLockEntityDirMeta>
{
    protected override void OnStart() => OnUpdate(0);

    protected override void OnUpdate(int timeMs) => FcSetEntityDir.Turn(Param, Meta.Ent, Count(Meta.Cnt), Meta.Dir);
}
