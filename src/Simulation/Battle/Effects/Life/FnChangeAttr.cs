namespace Vexmoor.Simulation;

public sealed class FnChangeAttrMeta
{
    public EntitySelection Src = EntitySelection.Executer;
    public EntitySelection Tgt = EntitySelection.Target;
    public AttrType AttrType;
    public AttrParam ChangeParam = AttrParam.Base;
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
