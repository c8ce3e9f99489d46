namespace Vexmoor.Simulation;

public sealed class FcEntityHpSortMeta : EntitySortMeta
{
    /// <summary>The first slot of the run.</summary>
    public FsParamIndex Tgt = FsParamIndex.Param1;

    /// <summary>Whether the share of full health counts; otherwise points do.</summary>
    public bool Ratio;

    /// <summary>Whether the lowest comes first.</summary>
    public bool Asc = true;
}

/// <summary>Sorts entities by health; an empty slot counts as none.</summary>
[ResMeta(typeof(FcEntityHpSortMeta))]
public sealed class FcEntityHpSort : EntitySortClip<FcEntityHpSortMeta>
{
    protected override FsParamIndex FirstSlot => Meta.Tgt;

    protected override long GetKey(Entity entity)
    {
        long health = entity == null ? 0 : Meta.Ratio ? entity.Attr.GetAttrRatio(AttrType.Hp) : entity.Attr.GetAttrValue(AttrType.Hp);
        return Meta.Asc ? health : -health;
    }
}
