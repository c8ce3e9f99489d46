/*
 * Resolves both selections to physics bodies and asks the first whether it touches the second.
 */
namespace Vexmoor.Simulation;

public sealed class TfContactMeta
{
    /// <summary>One entity.</summary>
    public EntitySelection Ent1 = EntitySelection.Executer;

    /// <summary>The other.</summary>
    public EntitySelection Ent2 = EntitySelection.Target;
}

/// <summary>The bodies of two entities touch.</summary>
[ResMeta(typeof(TfContactMeta))]
public sealed class TfContact : TargetFilter<TfContactMeta>
{
    protected override bool Check(TfContactMeta meta, BattleArea area, Entity src, Entity target)
    {
        ComPhysics2D first = BattleCommon.GetEntity(meta.Ent1, src, target)?.Physics2D;
        ComPhysics2D second = BattleCommon.GetEntity(meta.Ent2, src, target)?.Physics2D;
        // One body chosen twice counts as touching without a contact test. A first entity that is
        // missing or has no body fails.
        return first != null && (first == second || first.CheckContract(second));
    }
}
