namespace Vexmoor.Simulation;

public sealed class FnChangeAttrMeta
{
    /// <summary>Who counts as the cause.</summary>
    public EntitySelection Src = EntitySelection.Executer;

    /// <summary>Whose attribute changes.</summary>
    public EntitySelection Tgt = EntitySelection.Target;

    /// <summary>The attribute.</summary>
    public AttrType AttrType;

    /// <summary>To which term of the attribute <see cref="Val"/> is added.</summary>
    public AttrParam ChangeParam = AttrParam.Base;

    /// <summary>What is added; below 0 it lowers the attribute.</summary>
    [FixedNumber] public long Val;
}

/// <summary>Changes an attribute for good.</summary>
[ResMeta(typeof(FnChangeAttrMeta))]
public sealed class FnChangeAttr : Function<FnChangeAttrMeta>
{
    protected override bool Exec(FnChangeAttrMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity entity = BattleCommon.GetEntity(meta.Tgt, executor, target);
        entity?.Attr.ChangeAttr(meta.AttrType, meta.ChangeParam, meta.Val, BattleCommon.GetEntity(meta.Src, executor, target), false);
        return entity != null;
    }
}
