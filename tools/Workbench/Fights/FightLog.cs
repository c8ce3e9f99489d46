/*
 * Subscribes to the callbacks of a board and its units, and writes a line for each event while
 * adding up damage, healing and casts. Follow runs for units already on the board and then for
 * each one added, and makes a Fighter for it. Fighters keeps all of them for a final table, while
 * _current finds the one that an event belongs to. Amounts stay in fixed point until Amount prints
 * them.
 */
namespace Vexmoor.Workbench;

/// <summary>Follows a fight: tells each cast, hit, buff and death as it happens, and counts what each unit did.</summary>
public sealed class FightLog
{
    private readonly BattleArea _area;
    private readonly TextWriter _output;
    private readonly Dictionary<ComUnit, Fighter> _current = [];

    public FightLog(BattleArea area, TextWriter output)
    {
        (_area, _output) = (area, output);
        area.UnitList.ForEach(Follow);
        area.UnitAddCallback += Follow;
        area.UnitBeAttackCallback += OnHit;
        area.UnitBeAttackMissCallback += (ComUnit victim, ref AttackInfo hit) => Tell(victim.Entity, $"dodges {NameOf(hit.Attacker)}");
        area.UnitDeathCallback += (unit, killer) => Tell(unit.Entity, $"falls to {NameOf(killer)}");
    }

    public List<Fighter> Fighters { get; } = [];

    public static string Amount(long value) => $"{FixedMath.FixToDouble(value):0.#}";

    private void Follow(ComUnit unit)
    {
        Entity entity = unit.Entity;
        // Counts the camp's earlier fighters, fallen ones included, so the third to join on the
        // left is L3 and no number is given twice.
        string name = $"{(entity.CampId == Skirmish.LeftCamp ? 'L' : 'R')}{Fighters.Count(other => other.Camp == entity.CampId) + 1}";
        var fighter = new Fighter($"{name} {entity.Res.Name}", entity.CampId, unit);
        // Must come before Tell, which finds the name through _current. A unit object that joins
        // again gets a new Fighter there, while its earlier one stays in the list.
        Fighters.Add(_current[unit] = fighter);
        Tell(entity, $"stands at {entity.Trans.GridPos.x}.{entity.Trans.GridPos.y} with {Amount(unit.HpAttr.Value)} health");

        entity.Skill?.SkillCastCallback += skill =>
        {
            fighter.Casts++;
            Tell(entity, $"casts {skill.Res.Name} at {NameOf(skill.TargetEntity)}");
        };
        entity.Buff.BuffAddDelg += (buff, source, refreshed) =>
        {
            // A buff that is only refreshed was already told when it was first added.
            if (!refreshed)
            {
                Tell(entity, $"gets {buff.Res.Name} from {NameOf(source)}");
            }
        };
        entity.Buff.BuffRemoveDelg += buff =>
        {
            // Buffs that go because the unit has died or the fight has its result are not told as
            // losses.
            if (unit.IsAlive && _area.ResultParam == null)
            {
                Tell(entity, $"loses {buff.Res.Name}");
            }
        };
        unit.RecoverCallback += (_, source, _, healed, _) =>
        {
            fighter.Regained += healed;
            Tell(entity, $"regains {Amount(healed)} from {NameOf(source)}");
        };
    }

    private void OnHit(ComUnit victim, ref AttackInfo hit)
    {
        // A hit whose attacker leads to no followed unit adds to nobody's dealt, but still to the
        // victim's taken.
        FighterOf(hit.Attacker)?.Dealt += hit.Damage;
        FighterOf(victim.Entity)?.Taken += hit.Damage;
        string how = $"{hit.AtkType} {hit.DmgType}{(hit.AtkFlag.HasFlag(AttackFlag.Crit) ? " critical" : "")}".ToLowerInvariant();
        Tell(hit.Attacker, $"hits {NameOf(victim.Entity)} for {Amount(hit.Damage)} ({how}), {Amount(victim.HpAttr.Value)} left");
    }

    /// <summary>
    /// Goes through the owner unit, so what an entity does is credited to the unit that owns it.
    /// </summary>
    private Fighter? FighterOf(Entity? entity) => entity?.GetOwnerUnit() is { } unit ? _current.GetValueOrDefault(unit) : null;

    private string NameOf(Entity? entity) => FighterOf(entity)?.Name ?? entity?.Res.Name ?? "nobody";

    /// <summary>
    /// The time is 0 while the board is not running, as when pieces are set up; 1500 ms prints as
    /// 1.500.
    /// </summary>
    private void Tell(Entity? who, string what) =>
        _output.WriteLine($"{(_area.IsRunning ? _area.RunTimeMs : 0) / 1000.0,7:0.000} s  {NameOf(who)} {what}");

    public sealed record Fighter(string Name, uint Camp, PoolObjectHandle<ComUnit> Unit)
    {
        public long Dealt { get; set; }

        public long Taken { get; set; }

        public long Regained { get; set; }

        public int Casts { get; set; }
    }
}
