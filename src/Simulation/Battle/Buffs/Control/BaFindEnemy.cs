/*
 * Steers a piece's aim while the buff lasts. Hook listens for hits on the owner, and OnSuffer can
 * make the attacker the piece's current target; UpdateFrame turns a standing piece towards its
 * current target and forgets an attacker that can no longer be attacked. Both share _attacker,
 * which while set keeps later hits from switching the target here.
 */
namespace Vexmoor.Simulation;

public sealed class BaFindEnemyMeta
{
    /// <summary>Whether it turns on the first enemy in range whose plain attack hits it.</summary>
    public bool IsFaceFirstDamage;
}

/// <summary>Keeps a standing piece facing its target, and can turn it on its first attacker.</summary>
[ResMeta(typeof(BaFindEnemyMeta))]
public sealed class BaFindEnemy : ChessmanAimAction<BaFindEnemyMeta>
{
    private readonly SufferCallbackFunction _onSuffer;
    private PoolObjectHandle<Entity> _attacker;

    public BaFindEnemy() => _onSuffer = OnSuffer;

    public override bool NeedUpdateFrame => true;

    public override void UpdateFrame()
    {
        if (Owner.Unit is ComChessmanUnit { IsMove: false } piece)
        {
            if (piece.CurrentAttackTarget is not { } target)
            {
                // With no target left the attacker is forgotten, so that the next hit can pick a
                // new one.
                _attacker = default;
            }
            else if (IsInRange(target.Entity) && Owner.Abnormity.CheckSelfCanMove())
            {
                Owner.Trans.SetDirection(target.Entity.Trans.Pos - Owner.Trans.Pos, null);
            }
        }

        if (!CanAttack(_attacker.Value))
        {
            _attacker = default;
        }
    }

    protected override void Hook(ComUnit unit)
    {
        _attacker = default;
        unit.SufferCallback += _onSuffer;
    }

    protected override void Unhook(ComUnit unit) => unit.SufferCallback -= _onSuffer;

    private void OnSuffer(Entity victim, Entity attacker, ref AttackInfo info)
    {
        // Only a ranged or melee hit counts, and only while no attacker is held: hit by A and then
        // by B, the piece stays on A.
        if (IsActive && Meta.IsFaceFirstDamage && !_attacker.HasValue && victim.Unit is ComChessmanUnit piece
            && info.AtkType is AttackType.Range or AttackType.Melee && CanAttack(attacker))
        {
            _attacker = attacker;
            piece.CurrentAttackTarget = attacker.Unit;
        }
    }

    private bool CanAttack(Entity entity) =>
        entity?.Unit is { IsAlive: true } && !entity.Abnormity.Check(EntityAbnormityType.ForbidSelection) && IsInRange(entity);
}
