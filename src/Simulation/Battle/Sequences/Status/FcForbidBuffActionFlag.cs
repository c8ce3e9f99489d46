namespace Vexmoor.Simulation;

public sealed class FcForbidBuffActionFlagMeta : EntityListMeta
{
    /// <summary>The kinds of hindrance that are kept off.</summary>
    public BuffActionFlag Flag = BuffActionFlag.Ctrl;
}

/// <summary>Makes a run of entities immune to kinds of hindrance.</summary>
[ResMeta(typeof(FcForbidBuffActionFlagMeta))]
public sealed class FcForbidBuffActionFlag : EntityListClip<FcForbidBuffActionFlagMeta>
{
    protected override FsParamIndex FirstSlot => Meta.OwnerIndex;

    protected override FsIntParam SlotCount => Meta.Cnt;

    protected override void Attach(Entity entity, int index) => entity.Buff.AddForbid(Meta.Flag);

    protected override void Detach(Entity entity, int index) => entity.Buff.RemoveForbid(Meta.Flag);
}
