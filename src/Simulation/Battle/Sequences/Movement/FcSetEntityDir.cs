/*
 * Turns the entities in consecutive slots by one direction parameter, through a static helper that
 * FcLockEntityDir also calls in its updates.
 */
namespace Vexmoor.Simulation;

public sealed class FcSetEntityDirMeta : FunctionClipTickMeta
{
    /// <summary>The first entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>How many entities.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>Where they face.</summary>
    public FsDirParam Dir = new();
}

/// <summary>Turns a run of entities.</summary>
[ResMeta(typeof(FcSetEntityDirMeta))]
public sealed class FcSetEntityDir : FunctionClipTick<FcSetEntityDirMeta>
{
    public override void OnTick() => Turn(Param, Meta.Ent, Count(Meta.Cnt), Meta.Dir);

    internal static void Turn(FsParam param, FsParamIndex first, int count, FsDirParam dir)
    {
        for (int i = 0; i < count; i++)
        {
            // An empty slot is passed over without reading the angle, which is otherwise read anew
            // for each entity.
            param.GetEntity(first + i)?.Trans.SetAngle(dir.GetAngle(param), null);
        }
    }
}
