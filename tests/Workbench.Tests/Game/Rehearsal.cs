using System.Globalization;
using System.Text.RegularExpressions;

namespace Vexmoor.Workbench.Tests;

/// <summary>
/// A fight on the game's own records in which nobody acts by itself. Everybody has the same health and no defences of its own,
/// so that what is lost can be compared with the numbers of a description.
/// </summary>
internal sealed partial class Rehearsal : IDisposable
{
    public const double Health = 10_000;

    /// <summary>
    /// Five dummies before a piece at 3.3: the nearest, one beside it, two more in the same column, and one far to the side.
    /// </summary>
    public const string Dummies = "hopper@4.3,hopper@3.3,hopper@4.1,hopper@4.0,hopper@7.2";

    private const double FrameSeconds = BaseFrameSynchr.DefaultMsPerFrame / 1000.0;

    private readonly Skirmish _fight;
    private readonly LogCapture _log = new();
    private readonly Dictionary<(Entity, EntityAbnormityType), int> _framesIn = [];

    public Rehearsal(string friends, string foes = Dummies)
    {
        _fight = new Skirmish(LineUp.Parse(friends), LineUp.Parse(foes), seed: 1);
        Friends = Side(Skirmish.LeftCamp);
        Foes = Side(Skirmish.RightCamp);
        foreach (ComUnit unit in Area.UnitList)
        {
            Still(unit);

            // Health can't follow so great a change of its maximum, so it is emptied first.
            Set(unit.Entity, AttrType.Hp, 0);
            Set(unit.Entity, AttrType.MaxHp, Health);
            Set(unit.Entity, AttrType.Hp, Health);
            Set(unit.Entity, AttrType.MaxMp, 200);
            Set(unit.Entity, AttrType.Mp, 0);
        }
        Area.UnitAddCallback += Still;
        Area.StartRunning();
    }

    public BattleArea Area => _fight.Area;

    public Entity[] Friends { get; }

    public Entity[] Foes { get; }

    public Entity Hero => Friends[0];

    /// <summary>The living units of the left side that were not there at the start.</summary>
    public Entity[] Called => [.. Side(Skirmish.LeftCamp).Except(Friends).Where(entity => entity.Unit!.IsAlive)];

    /// <summary>The numbers in a text, in order; percentages as shares.</summary>
    public static double[] NumbersIn(string text) =>
    [
        .. Number().Matches(text)
            .Select(match => double.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture) / (match.Groups[2].Success ? 100 : 1)),
    ];

    public static double Value(Entity entity, AttrType attr) => FixedMath.FixToDouble(entity.Attr.GetAttrValue(attr));

    public static double Lost(Entity entity) => Value(entity, AttrType.MaxHp) - Value(entity, AttrType.Hp);

    public static double Mana(Entity entity) => Value(entity, AttrType.Mp);

    /// <summary>By what share of its own speed it strikes faster.</summary>
    public static double Haste(Entity entity) =>
        Value(entity, AttrType.AttackSpeed) * FixedMath.FixToDouble(entity.Unit!.UnitMeta.AttackItvlSec) - 1;

    public static double Distance(Entity one, Entity other) => FixedMath.FixToDouble(one.Trans.Pos.Distance(other.Trans.Pos));

    public static void Set(Entity entity, AttrType attr, double value) => entity.Attr.InitAttrAttr(attr, Fixed(value));

    /// <summary>Sets the share of health that is left, without a hit.</summary>
    public static void Leave(Entity entity, double share) => Set(entity, AttrType.Hp, share * Value(entity, AttrType.MaxHp));

    /// <summary>One hit; answers the damage that it did.</summary>
    public static double Hit(Entity from, Entity to, double force = 100, AttackType how = AttackType.Melee,
        DamageType kind = DamageType.Physical) =>
        FixedMath.FixToDouble(
            to.Unit!.TakeHit(from, Fixed(force), 0, how, kind, AttackFlag.CanBlock | AttackFlag.CanCrit | AttackFlag.CanDodge));

    public static void Fell(Entity from, Entity to) => Hit(from, to, 10 * Health, AttackType.Other, DamageType.Real);

    public static uint BuffNamed(string name) => BattleMetas.Instance.BuffList.First(buff => buff.Name == name).ResId;

    public static void Near(double expected, double actual) => Assert.Equal(expected, actual, 0.001 + Math.Abs(expected) / 1000);

    /// <summary>Casts the skill of a piece, the hero's unless another is given, and lets the wind-up pass.</summary>
    public void Cast(Entity? caster = null)
    {
        caster ??= Hero;
        Wait(0.1);
        Skill skill = caster.Skill!.GetSkillBySlot(0)!;
        caster.Unit!.MpAttr.SetBaseValue(skill.Res.MpCost, null!);
        Assert.True(skill.TryCastSkill());
        while (skill.State == SkillState.PreCast)
        {
            Wait(FrameSeconds);
        }
    }

    public void Wait(double seconds)
    {
        for (int frame = 0; frame < Math.Ceiling(seconds / FrameSeconds); frame++)
        {
            Area.UpdateFrame();
            foreach (ComUnit unit in Area.UnitList)
            {
                foreach (EntityAbnormityType flag in Enum.GetValues<EntityAbnormityType>().Where(unit.Entity.Abnormity.Check))
                {
                    _framesIn[(unit.Entity, flag)] = _framesIn.GetValueOrDefault((unit.Entity, flag)) + 1;
                }
            }
        }
    }

    /// <summary>Each foe has lost the amount so many times.</summary>
    public void FoesLost(double amount, params double[] times) =>
        Assert.Equal(times.Select(count => count * amount), Foes.Select(Lost), (expected, actual) => Math.Abs(expected - actual) < 0.1);

    public double SecondsIn(Entity entity, EntityAbnormityType flag) => _framesIn.GetValueOrDefault((entity, flag)) * FrameSeconds;

    public void Was(Entity entity, EntityAbnormityType flag, double seconds) =>
        Assert.Equal(seconds, SecondsIn(entity, flag), 2.1 * FrameSeconds);

    public void WasStunned(Entity entity, double seconds)
    {
        Was(entity, EntityAbnormityType.ForbidMove, seconds);
        Was(entity, EntityAbnormityType.ForbidAttack, seconds);
        Was(entity, EntityAbnormityType.ForbidSkill, seconds);
    }

    /// <summary>Nothing was logged, and everybody stands on a field of its own.</summary>
    public void EndsInOrder()
    {
        Assert.Empty(_log.Entries);
        Assert.All(
            Area.UnitList.Where(unit => unit.IsAlive),
            unit => Assert.Same(unit.Entity, Area.GridMgr.GetGrid(unit.Entity.Trans.GridPos.x, unit.Entity.Trans.GridPos.y)!.OccupyEntity));
    }

    public void Dispose()
    {
        _fight.Dispose();
        _log.Dispose();
    }

    private static long Fixed(double value) => (long)Math.Round(value * FixedMath.One);

    private static void Still(ComUnit unit)
    {
        unit.AiEnable = false;
        unit.Entity.WeaponCtrl?.AddDisable();
        unit.ArmorAttr.SetBaseValue(0, null!);
        unit.MagicResistanceAttr.SetBaseValue(0, null!);
        unit.DamageMpRecoverAttr.SetBaseValue(0, null!);
        unit.SufferMpRecoverAttr.SetBaseValue(0, null!);
    }

    [GeneratedRegex(@"(\d+(?:,\d{3})*(?:\.\d+)?)(%)?")]
    private static partial Regex Number();

    private Entity[] Side(uint camp) => [.. Area.UnitList.Select(unit => unit.Entity).Where(entity => entity.CampId == camp)];
}
