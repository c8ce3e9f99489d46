/*
 * Holds each piece of equipment to the numbers in its own description. The theory runs once for
 * each key of Checks: it stages a rehearsal with the thing worn, reads the numbers from the text
 * and hands both to the check. Checks index from the front for what the parts give and mostly from
 * the end for the thing's own effect, so a reworded description can shift them. Hit, Near, Lost
 * and the other helpers come from Rehearsal. A separate test covers the recipe table.
 */
using static Vexmoor.Simulation.EntityAbnormityType;
using static Vexmoor.Workbench.Tests.Rehearsal;

namespace Vexmoor.Workbench.Tests;

/// <summary>
/// Equipment does what its description says. A check gets the numbers of the English text; those of the parts come first.
/// </summary>
public sealed class EquipmentDescriptionTests
{
    private static readonly Dictionary<string, Action<Rehearsal, double[]>> Checks = new()
    {
        ["candle-staff"] = (r, n) =>
        {
            // A plain hit has a force of 100, so a bonus of 0.1 must give 110.
            Near(100 + 100 * n[0], Hit(r.Hero, r.Foes[0], how: AttackType.Skill));
            Near(1 + n[0], Value(r.Hero, AttrType.HpCureRatio));
        },
        ["lucky-gloves"] = (r, n) =>
        {
            // The expected mean of a chance n[0] to multiply by n[1]: 0.25 and 2 would give 1 +
            // 0.25 * 1 = 1.25. The tolerance absorbs the luck of a thousand hits.
            Assert.Equal(1 + n[0] * (n[1] - 1), MeanHit(r.Hero, r.Foes[0]), 0.05);
        },
        ["giants-bane"] = (r, n) =>
        {
            Leave(r.Foes[1], 0.05);
            // This foe's maximum is put exactly on the threshold and must get no extra damage,
            // while the first foe, with its usual health, must.
            Set(r.Foes[1], AttrType.MaxHp, n[^2]);
            Assert.Equal((10 + 10 * n[^1], 10), (Hit(r.Hero, r.Foes[0], 10), Hit(r.Hero, r.Foes[1], 10)));
        },
        ["fiddlers-blade"] = (r, n) =>
        {
            Hit(r.Hero, r.Foes[0]);
            Near(n[1] + n[2], Haste(r.Hero));
            // Called for its thousand hits, not its mean: they drive the bonus to its cap, n[3].
            MeanHit(r.Hero, r.Foes[0]);
            Near(n[1] + n[3], Haste(r.Hero));
        },
        ["spellblade"] = (r, n) =>
        {
            r.Cast();
            // Ten hits are summed to show that the bonus runs out. With 3 hits at 0.5 the total
            // would be 100 * (10 + 1.5) = 1150.
            Near(100 * (10 + n[^2] * n[^1]), Enumerable.Range(0, 10).Sum(_ => Hit(r.Hero, r.Foes[4])));
        },
        ["briar-shield"] = (r, n) =>
        {
            Hit(r.Foes[0], r.Hero);
            // The first argument is a unit of damage, and the others say how many units each of
            // the five foes has lost.
            r.FoesLost(100 * n[^1], 1, 0, 0, 0, 0);
        },
        ["leech-axe"] = (r, n) =>
        {
            // The hero starts wounded, or the healing would have nothing to fill.
            Leave(r.Hero, 0.5);
            Hit(r.Hero, r.Foes[0]);
            Near(Health / 2 - 100 * n[^1], Lost(r.Hero));
        },
        ["wide-axe"] = (r, n) =>
        {
            // A hit with no force, so that whatever the foes lose comes from the effect alone.
            Hit(r.Hero, r.Foes[0], 0);
            r.FoesLost(n[^1] * Value(r.Hero, AttrType.AttackPoint), 0, 1, 0, 0, 0);
        },
        ["toll-spear"] = (r, n) =>
        {
            Hit(r.Hero, r.Foes[0]);
            Near(n[1] + n[2], Mana(r.Hero));
        },
        ["last-word"] = (r, n) =>
        {
            Leave(r.Foes[0], n[^1]);
            Assert.All(r.Foes, foe => Hit(r.Hero, foe));
            // The same hit lands on all the foes, and only the one left at the threshold may fall.
            Assert.Equal([r.Foes[0]], r.Foes.Where(foe => !foe.Unit!.IsAlive));
        },
        ["twin-bow"] = (r, n) =>
        {
            Hit(r.Hero, r.Foes[0], 0);
            // Summed over the other foes, so the check doesn't depend on which of them the second
            // arrow picks.
            Near(n[^1] * Value(r.Hero, AttrType.AttackPoint), r.Foes[1..].Sum(Lost));
        },
        ["wick-bow"] = (r, n) =>
        {
            Hit(r.Hero, r.Foes[0], 0);
            // The wait must outlast the burn, because the check expects its full sum: duration
            // times share per second, so 4 and 0.02 would make 0.08 of Health.
            r.Wait(6);
            r.FoesLost(n[^2] * n[^1] * Health, 1, 0, 0, 0, 0);
        },
        ["tin-gauntlet"] = (r, n) =>
        {
            MeanHit(r.Hero, r.Foes[0]);
            Near(n[1] + n[3], Value(r.Hero, AttrType.Armor));
        },
        ["hush-bow"] = (r, n) =>
        {
            // The first foe is hit four times and the second three, with the targets mixed. Only
            // the first may be silenced, so hits are counted per foe and a change of target
            // doesn't reset them.
            Assert.All([0, 0, 1, 1, 0, 1, 0], foe => Hit(r.Hero, r.Foes[foe]));
            r.Wait(6);
            r.Was(r.Foes[0], ForbidSkill, n[^1]);
            r.Was(r.Foes[1], ForbidSkill, 0);
        },
        ["moor-boots"] = (r, n) =>
        {
            Assert.Equal(1 - n[^1], MeanHit(r.Foes[0], r.Hero), 0.05);
        },
        ["storm-bow"] = (r, n) =>
        {
            // Seven hits are enough for one discharge and too few for a second. The sum ignores
            // which foes it struck.
            Assert.All(Enumerable.Range(0, 7), _ => Hit(r.Hero, r.Foes[0], 0));
            Near(n[^2] * n[^1], r.Foes.Sum(Lost));
        },
        ["long-spear"] = (r, n) =>
        {
            Near(1.5 + n[^1], Value(r.Hero, AttrType.AttackDistance));
        },
        ["moon-staff"] = (r, n) =>
        {
            Near(100 + 100 * n[0], Hit(r.Hero, r.Foes[0], how: AttackType.Skill));
            Near(1 + n[0], Value(r.Hero, AttrType.HpCureRatio));
        },
        ["ward-stone"] = (r, n) =>
        {
            Leave(r.Hero, n[^2]);
            Hit(r.Foes[0], r.Hero);
            Near(n[^1] * Health, FixedMath.FixToDouble(r.Hero.Unit!.ShieldVal));
            Near(100 + 100 * n[0], Hit(r.Hero, r.Foes[0], how: AttackType.Skill));
        },
        ["mirror-cloak"] = (r, n) =>
        {
            Hit(r.Foes[0], r.Hero, kind: DamageType.Magical);
            // The second foe's hit isn't magical and must not be returned.
            Hit(r.Foes[1], r.Hero);
            r.FoesLost(100 * n[^1], 1, 0, 0, 0, 0);
        },
        ["hearth-pot"] = (r, n) =>
        {
            r.Wait(2);
            r.FoesLost(n[^1] * Health, 2, 2, 0, 0, 0);
        },
        ["open-tome"] = (r, n) =>
        {
            r.Cast();
            Near(n[^1], Mana(r.Hero));
        },
        ["loaded-wand"] = (r, n) =>
        {
            Assert.Equal((1 + n[0]) * (1 + n[^2] * (n[^1] - 1)), MeanHit(r.Hero, r.Foes[0], AttackType.Skill), 0.05);
        },
        ["barn-door"] = (r, n) =>
        {
            // Dividing by a skill hit cancels whatever weakens both, which leaves the reduction
            // that applies to attacks only.
            Near(1 - n[^1], Hit(r.Foes[0], r.Hero) / Hit(r.Foes[0], r.Hero, how: AttackType.Skill));
        },
        ["root-helm"] = (r, n) =>
        {
            Assert.All(["stun", "pin", "hush", "lure", "lift"], name => r.Hero.Buff.AddBuff(BuffNamed(name), 0, r.Foes[0], 1, 0));
            // None of the five may leave a mark, and the lure may not leave a forced target.
            Assert.Equal((0u, null), (r.Hero.Abnormity.Mask, r.Hero.Unit!.LockTarget));
        },
        ["warm-belt"] = (r, n) =>
        {
            Leave(r.Hero, 0.5);
            r.Wait(2);
            // Two seconds heal twice the share. The hero's own maximum is the divisor, since
            // equipment can change it.
            Near(0.5 - 2 * n[^1], Lost(r.Hero) / Value(r.Hero, AttrType.MaxHp));
        },
        ["frost-shield"] = (r, n) =>
        {
            Hit(r.Foes[0], r.Hero);
            Near(-n[^2], Haste(r.Foes[0]));
        },
        ["parrying-glove"] = (r, n) =>
        {
            Assert.Equal(1 - n[^1], MeanHit(r.Foes[0], r.Hero) / MeanHit(r.Foes[0], r.Hero, AttackType.Skill), 0.05);
        },
        ["dusk-cloak"] = (r, n) =>
        {
            Assert.True(r.Hero.Abnormity.Check(ForbidSkillSelection));
        },
        ["ash-crown"] = (r, n) =>
        {
            Fell(r.Foes[0], r.Hero);
            r.Wait(4);
            r.Was(r.Hero, IgnoreDamage, n[^2]);
            Near(n[^1], Value(r.Hero, AttrType.Hp) / Value(r.Hero, AttrType.MaxHp));
        },
        ["well-stone"] = (r, n) =>
        {
            r.Wait(2);
            Near(n[1] + 2 * n[2], Mana(r.Hero));
        },
        ["vanishing-cloak"] = (r, n) =>
        {
            Leave(r.Hero, n[^2]);
            // The hero stands right at the threshold, and this hit takes it below.
            Hit(r.Foes[0], r.Hero);
            r.Wait(6);
            r.Was(r.Hero, Hidden, n[^1]);
        },
        ["giants-belt"] = (r, n) =>
        {
            Near(Health + n[0], Value(r.Hero, AttrType.Hp));
        },
        ["fair-cider"] = (r, n) =>
        {
            Leave(r.Friends[1], 0.5);
            r.Cast();
            Near((0.5 - n[^1]) * Health, Lost(r.Friends[1]));
        },
        ["last-stand-gloves"] = (r, n) =>
        {
            Leave(r.Hero, n[^2]);
            Hit(r.Foes[0], r.Hero);
            Near(n[^1], Haste(r.Hero));
        },
        ["great-crystal"] = (r, n) =>
        {
            Near(n[0], Mana(r.Hero));
        },
        ["pickpocket-ring"] = (r, n) =>
        {
            Set(r.Foes[0], AttrType.Mp, 100);
            Hit(r.Hero, r.Foes[0]);
            Assert.Equal((n[0] + n[^1], 100 - n[^1]), (Mana(r.Hero), Mana(r.Foes[0])));
        },
        ["loaded-dice"] = (r, n) =>
        {
            Assert.Equal(1 + n[0] * (n[1] - 1), MeanHit(r.Hero, r.Foes[0]), 0.05);
        },
    };

    public EquipmentDescriptionTests() => BuiltRecords.Load();

    public static TheoryData<string> Things => [.. Checks.Keys];

    [Theory]
    [MemberData(nameof(Things))]
    public void AThingDoesWhatItsDescriptionSays(string name)
    {
        using var rehearsal = new Rehearsal($"mossback+{name}@3.3,hopper@2.3");
        rehearsal.Wait(0.1);

        // Single throws when a name is missing from the records or stands there twice.
        Checks[name](rehearsal, NumbersIn(BattleMetas.Instance.EquipmentList.Single(res => res.Name == name).LocalizedDesc2));
        rehearsal.EndsInOrder();
    }

    [Fact]
    public void AnyTwoPartsMakeExactlyOneThing()
    {
        List<EquipmentRes> all = BattleMetas.Instance.EquipmentList;
        uint[] parts = [.. all.Where(res => res.SrcList.Length == 0).Select(res => res.ResId)];
        // Two different parts are two sources of one each, and a doubled part is one source with a
        // count of 2, whose least and greatest ids are the same.
        IEnumerable<(uint, uint)> recipes = all.Where(res => res.SrcList.Sum(source => source.Count) == 2)
            .Select(res => (res.SrcList.Min(source => source.Id), res.SrcList.Max(source => source.Id)));

        // Pairs are unordered and include doubles, so 3 parts need 6 recipes. Both sides are
        // sorted lists, so a missing recipe fails and so does a duplicate.
        Assert.Equal((from one in parts from other in parts where one <= other select (one, other)).Order(), recipes.Order());
    }

    /// <summary>What is left of a hit's force, over many hits.</summary>
    private static double MeanHit(Entity from, Entity to, AttackType how = AttackType.Melee) =>
        Enumerable.Range(0, 1000).Average(_ => Hit(from, to, 1, how));
}
