namespace Vexmoor.Simulation;

public sealed class FcSearchNearestUnitChainMeta : EntitySearchMeta
{
    /// <summary>The slot of the entity at which the chain begins. It is the first link itself, unless a filter says no.</summary>
    public FsParamIndex StartEnt = FsParamIndex.Param1;

    /// <summary>The most links.</summary>
    public FsIntParam Cnt = new(10);

    /// <summary>The number slot that gets how many links there are.</summary>
    public FsParamIndex CntStoreIdx = FsParamIndex.Param1;

    public FcSearchNearestUnitChainMeta() => StoreIndex = FsParamIndex.Param2;
}

/// <summary>Hops from unit to nearest unit, never to the same one twice nor to the executer.</summary>
[ResMeta(typeof(FcSearchNearestUnitChainMeta))]
public sealed class FcSearchNearestUnitChain : NearestUnitClip<FcSearchNearestUnitChainMeta>
{
    private readonly List<Entity> _excluded = new(capacity: 16);

    public override void OnTick()
    {
        Entity head = Param.GetEntity(Meta.StartEnt);
        int count = head == null ? 0 : Count(Meta.Cnt);
        int links = 0;
        _excluded.Add(Param.GetEntity(Meta.Src));
        while (links < count && (head = FindNearest(head.Trans.Pos)) != null)
        {
            _excluded.Add(head);
            Param.SetEntity(Meta.StoreIndex + links++, head);
        }

        _excluded.Clear();
        Param.SetLong(Meta.CntStoreIdx, links);
    }

    protected override bool IsExcluded(Entity entity) => _excluded.Contains(entity);
}
