namespace Vexmoor.Simulation;

/// <summary>An action that has a say in whom a piece attacks. It does nothing on other units.</summary>
public abstract class ChessmanAimAction<TMeta> : UnitHookAction<TMeta>
    where TMeta : class, new()
{
    protected bool IsInRange(Entity entity) =>
        Vector2d.SqrDistance(entity.Trans.Pos, Owner.Trans.Pos) <= FixedMath.FixSquare(Owner.Attr.GetAttrValue(AttrType.AttackDistance));
}
