/*
 * Casts the skill of a piece in a quiet fight and compares what it did with the numbers in its own
 * description. The theory takes its names from the keys of Checks, builds a Rehearsal for one star
 * after another, pulls the numbers out of the text with NumbersIn and hands both to the check. A
 * check reads losses, flags, haste or distances, and EndsInOrder then looks at the log and the
 * grid. A separate fact compares the keys with the hero cards, so a piece without a check is
 * reported.
 */
using static Vexmoor.Simulation.EntityAbnormityType;
using static Vexmoor.Workbench.Tests.Rehearsal;

namespace Vexmoor.Workbench.Tests;

/// <summary>Each skill does what its description says, at every star. A check gets the numbers of the English text, in order.</summary>
public sealed class SkillDescriptionTests
{
    /// <summary>
    /// The key is the piece's name as a line-up spells it. The second argument holds the numbers by
    /// their place in the text, with percentages as shares, so 25% arrives as 0.25; a description
    /// that gains, loses or reorders a number shifts the indices used here. Friends are the caster,
    /// a neighbour at 2.3 and one far off at 7.0. Foes follow the order of Rehearsal.Dummies, and
    /// FoesLost takes one multiplier for each of the five.
    /// </summary>
    private static readonly Dictionary<string, Action<Rehearsal, double[]>> Checks = new()
    {
        ["mossback"] = (r, n) =>
        {
            // The blow of 1000 is larger than what is absorbed, so the rest reveals the amount. A
            // fresh cast is then left to run just past n[1], and a full hit of 100 shows that
            // nothing is absorbed any more.
            r.Cast();
            Near(1000 - n[0], Hit(r.Foes[0], r.Hero, 1000));
            r.Wait(6);
            r.Cast();
            r.Wait(n[1] + 0.1);
            Near(100, Hit(r.Foes[0], r.Hero));
        },
        ["cairn"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 0, 0, 0, 0);
            r.WasStunned(r.Foes[0], n[1]);
        },
        ["acorn"] = (r, n) =>
        {
            // The number of targets grows with n[0]: 2 reaches the first two foes, 3 adds the
            // third and 4 the fourth. The one far to the side stays unhurt.
            CastAndWait(r).FoesLost(n[1], 1, 1, n[0] > 2 ? 1 : 0, n[0] > 3 ? 1 : 0, 0);
        },
        ["kindle"] = (r, n) =>
        {
            // Half health makes the far foe stand out from the others. Its loss therefore starts
            // at 5000, and the distance shows that the caster has ended up beside it.
            Leave(r.Foes[4], 0.5);
            CastAndWait(r);
            Near(Health / 2 + n[0] + n[1] * n[2], Lost(r.Foes[4]));
            Assert.InRange(Distance(r.Hero, r.Foes[4]), 1, 1.5);
        },
        ["dew"] = (r, n) =>
        {
            Leave(r.Friends[2], 0.5);
            CastAndWait(r);
            Near(Health / 2 - n[0] * n[1] * 2, Lost(r.Friends[2]));
        },
        ["poacher"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 0, 0, 0, 1, 0);
            r.Was(r.Foes[3], ForbidMove, n[1]);
        },
        ["magpie"] = (r, n) =>
        {
            r.Wait(0.1);
            // The hits land without a frame between them. Of the first four only the third is
            // stronger: with n[0] at 0.5 the row reads 100, 100, 150, 100.
            double[] stabs = [.. Enumerable.Range(0, 30).Select(_ => Hit(r.Hero, r.Foes[0]))];
            Assert.Equal([100, 100, 100 + 100 * n[0], 100], stabs[..4]);
            Assert.Equal(n[1], r.Area.UnitList.Count(unit => unit is { UnitFlag: UnitTypeFlag.Hero, IsAlive: false }));
        },
        ["popgun"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[2], 1, 0, 0, 0, 0);
            r.WasStunned(r.Foes[0], n[1]);
            // The foe began close to the caster, so a distance of at least n[0] shows that it was
            // thrown back.
            Assert.InRange(Distance(r.Hero, r.Foes[0]), n[0], n[0] + 1.5);
        },
        ["brook"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[1], 1, 0, 1, 1, 0);
        },
        ["wick"] = (r, n) =>
        {
            r.Cast();
            Entity lured = r.Foes.Single(foe => foe.Unit!.LockTarget == r.Hero.Unit);
            // Looking 0.2 seconds before and 0.2 after the stated time pins the moment down: with
            // n[0] at 3 nothing is lost at 2.8, and the whole amount is gone at 3.2.
            r.Wait(n[0] - 0.2);
            Near(0, Lost(lured));
            r.Wait(0.4);
            Near(n[1], Lost(lured));
        },
        ["piper"] = (r, n) =>
        {
            r.Cast();
            r.Wait(n[2] - 0.2);
            // The caster and its neighbour are hastened, the distant friend is not. Rounding to
            // two places lets the computed haste be compared exactly.
            Assert.Equal([n[1], n[1], 0], r.Friends.Select(friend => Math.Round(Haste(friend), 2)));
            r.Wait(0.4);
            Near(0, Haste(r.Hero));
        },
        ["scree"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 1, 0, 0, 0);
        },
        ["bark"] = (r, n) =>
        {
            r.Cast();
            // Both foes in front must have turned to the caster, in this order and without a
            // third.
            Assert.Equal(r.Foes[..2], r.Foes.Where(foe => foe.Unit!.LockTarget == r.Hero.Unit));
            Near(100 - 100 * n[2], Hit(r.Foes[0], r.Hero));
            r.Wait(6);
            r.Was(r.Hero, ForbidMove, n[0]);
        },
        ["cook"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0] * 2 * n[1], 1, 1, 0, 0, 0);
        },
        ["pond"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 0, 0, 0, 1, 0);
            r.WasStunned(r.Foes[3], n[1]);
            Near(1, Distance(r.Hero, r.Foes[3]));
        },
        ["fencer"] = (r, n) =>
        {
            r.Cast();
            // One hit more than can be parried: with n[0] at 2, three hits together do the damage
            // of one. The attacker pays n[1] for each parried hit, hence n[0] as its multiplier.
            Near(100, Enumerable.Range(0, (int)n[0] + 1).Sum(_ => Hit(r.Foes[0], r.Hero)));
            r.FoesLost(n[1], n[0], 0, 0, 0, 0);
        },
        ["tinker"] = (r, n) =>
        {
            r.Cast();
            r.FoesLost(n[1], 1, 1, 1, 1, 0);
            // Haste is measured against the foe's own speed, so a slowed one shows a negative
            // share. It has to be read before n[3] seconds are over.
            Near(-n[2], Haste(r.Foes[3]));
            r.Wait(n[3] + 0.1);
            Near(0, Haste(r.Foes[3]));
        },
        ["thorn"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[1] + n[2] * n[3], 1, 1, 1, 0, 0);
            Assert.InRange(Distance(r.Hero, r.Foes[2]), 1, 1.5);
        },
        ["lantern"] = (r, n) =>
        {
            Leave(r.Friends[1], 0.5);
            Leave(r.Friends[2], 0.5);
            r.Cast();
            r.Wait(0.5);
            // A null answer means that the stun was not taken on. It is tried half a second after
            // the cast, while the effect still holds.
            Assert.Null(r.Friends[2].Buff.AddBuff(BuffNamed("stun"), 0, r.Foes[0], 1, 0));
            r.Wait(7);
            // Healing comes in whole steps, so a fraction in n[0] is dropped: 4.5 gives four times
            // n[1].
            Assert.All(r.Friends[1..], friend => Near(Health / 2 - Math.Floor(n[0]) * n[1], Lost(friend)));
        },
        ["runenan"] = (r, n) =>
        {
            Leave(r.Friends[2], 0.5);
            r.Cast();
            // The physical blow uses up the flat amount n[1] first. Only then does the magical hit
            // of 100 show the share n[2] by itself.
            Near(1000 - n[1], Hit(r.Foes[0], r.Friends[2], 1000));
            Near(100 - 100 * n[2], Hit(r.Foes[0], r.Friends[2], kind: DamageType.Magical));
        },
        ["toadstool"] = (r, n) =>
        {
            r.Cast();
            r.Wait(2);
            r.FoesLost(n[1], 1, 0, 1, 1, 0);
            // Rehearsal sets armour to zero, so the negative value is exactly what the skill took
            // away.
            Near(-n[2], Value(r.Foes[3], AttrType.Armor));
        },
        ["diver"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[2], 1, 1, 1, 0, 0);
            r.WasStunned(r.Foes[2], n[3]);
            Assert.All(r.Foes[..3], foe => Assert.InRange(Distance(r.Hero, foe), 1, 1.5));
        },
        ["moth"] = (r, n) =>
        {
            Set(r.Foes[4], AttrType.Mp, 150);
            CastAndWait(r).FoesLost(n[0], 0, 0, 0, 0, 1);
            // Cast gives the caster just the mana that its skill costs, so what it holds
            // afterwards was gained through the skill.
            Assert.Equal((150 - n[1], n[2]), (Mana(r.Foes[4]), Mana(r.Hero)));
        },
        ["kestrel"] = (r, n) =>
        {
            // The higher attack singles out this foe, which is otherwise like the rest, as the one
            // to be struck.
            Set(r.Foes[3], AttrType.AttackPoint, 500);
            r.Cast();
            Near(0, Hit(r.Foes[0], r.Hero));
            r.Wait(6);
            r.FoesLost(n[0], 0, 0, 0, 1, 0);
            r.WasStunned(r.Foes[3], n[1]);
        },
        ["heron"] = (r, n) =>
        {
            // The blow grows by the share n[1] from one foe to the next: with 0.2 the multipliers
            // are 1, 1.2 and 1.44.
            CastAndWait(r).FoesLost(n[0], 1, 0, 1 + n[1], (1 + n[1]) * (1 + n[1]), 0);
        },
        ["bellows"] = (r, n) =>
        {
            r.Cast();
            r.Wait(1);
            Assert.Equal([n[3], n[3], 0], r.Friends.Select(friend => Value(friend, AttrType.Dodge)));
            r.Wait(6);
            r.FoesLost(n[0] * 2 * n[2], 1, 1, 0, 0, 0);
        },
        ["selkie"] = (r, n) =>
        {
            r.Cast();
            Near(n[1], Haste(r.Hero));
            r.Wait(6);
            r.Was(r.Hero, IgnoreDamage, n[0]);
        },
        ["dolmen"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[1], 1, 0, 1, 1, 0);
            r.WasStunned(r.Foes[3], n[2]);
        },
        ["heather"] = (r, n) =>
        {
            // Two friends are hurt unequally to show that only the weaker one is healed; the other
            // still lacks its 4000.
            Leave(r.Friends[1], 0.5);
            Leave(r.Friends[2], 0.6);
            CastAndWait(r);
            Near(Health / 2 - n[0] * 2 * n[1], Lost(r.Friends[1]));
            Near(Health * 0.4, Lost(r.Friends[2]));
        },
        ["forge"] = (r, n) =>
        {
            r.Wait(0.1);
            // A hit of force 0 takes no health itself but still counts as a hit, so the loss
            // measured later comes from its after-effect alone. Assert.All serves as a loop here.
            // Seven hits yield five times the amount of one, which shows the limit.
            Hit(r.Hero, r.Foes[0], 0);
            Assert.All(Enumerable.Range(0, 7), _ => Hit(r.Hero, r.Foes[1], 0));
            r.Wait(6);
            r.FoesLost(n[0] * n[1], 1, 5, 0, 0, 0);
        },
        ["tomb"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[2] * Health, 1, 0, 0, 0, 0);
            r.WasStunned(r.Foes[0], n[1]);
            r.Was(r.Foes[0], IgnoreDamage, n[1]);
        },
        ["cloud"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0] * n[1], 1, 1, 0, 0, 0);
        },
        ["barrow"] = (r, n) =>
        {
            // Full mana makes sure that the refusal comes from there being nobody to call. At the
            // end the cast is refused again, since the only fallen friend has already been raised.
            Set(r.Hero, AttrType.Mp, 200);
            Assert.False(r.Hero.Skill!.TryCastSkill());
            Hit(r.Foes[0], r.Friends[1], Health);
            CastAndWait(r).Wait(4);
            Entity risen = Assert.Single(r.Called);
            Assert.Equal(r.Friends[1].ResID, risen.ResID);
            Near(n[0], Value(risen, AttrType.Hp) / Value(risen, AttrType.MaxHp));
            Set(r.Hero, AttrType.Mp, 200);
            Assert.False(r.Hero.Skill.TryCastSkill());
        },
        ["menhir"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 1, 0, 0, 0);
            // A stun of zero seconds is demanded of the other foes, so one that spreads fails as
            // well.
            Assert.All(r.Foes, foe => r.WasStunned(foe, foe == r.Foes[2] ? n[2] : 0));
        },
        ["stag"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 1, 1, 1, 1);
            r.WasStunned(r.Foes[4], n[1]);
        },
        ["cinder"] = (r, n) =>
        {
            CastAndWait(r);
            // With five dummies no more than five bolts find a target, so n[0] at 7 counts as 5.
            // The sum is taken because the check leaves open whom they hit.
            Near(Math.Min(n[0], 5) * n[1], r.Foes.Sum(Lost));
            Hit(r.Foes[0], r.Hero, 2 * Health);
            r.Wait(n[2] + 0.2);
            Near(n[3] * Health, Value(r.Hero, AttrType.Hp));
            // Rising works once: the second deadly blow is final.
            Hit(r.Foes[0], r.Hero, 2 * Health);
            Assert.False(r.Hero.Unit!.IsAlive);
        },
        ["nanny"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0] * n[1], 1, 0, 1, 0, 0);
            r.Wait(4);
            // Losses add up from the start of the fight. The second cast is stronger by n[2], so
            // with 0.5 the total is 1 + 1.5, or 2.5 times the first.
            CastAndWait(r).FoesLost(n[0] * n[1] * (2 + n[2]), 1, 0, 1, 0, 0);
        },
        ["pike"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 1, 1, 1, 1);
        },
        ["reaper"] = (r, n) =>
        {
            // Health is set so that the first cast leaves the foe one point above the limit n[1] *
            // Health and it lives. The second cast takes it below and fells it, and only then is
            // the mana paid out.
            Set(r.Foes[4], AttrType.Hp, n[0] + n[1] * Health + 1);
            CastAndWait(r);
            Near(n[1] * Health + 1, Value(r.Foes[4], AttrType.Hp));
            CastAndWait(r);
            Assert.Equal((false, n[2]), (r.Foes[4].Unit!.IsAlive, Mana(r.Hero)));
        },
        ["conjurer"] = (r, n) =>
        {
            (Vector2d nearest, Vector2d farthest) = (r.Foes[0].Trans.Pos, r.Foes[3].Trans.Pos);
            Array.ForEach(r.Foes, foe => Set(foe, AttrType.Mp, n[3]));
            CastAndWait(r).FoesLost(n[0], 1, 0, 0, 1, 0);
            Assert.Equal((farthest, nearest), (r.Foes[0].Trans.Pos, r.Foes[3].Trans.Pos));
            // No other foe may have lost its mana or been silenced for more than a second; either
            // would put it on the list.
            Assert.Equal([r.Foes[0], r.Foes[3]], r.Foes.Where(foe => Mana(foe) == 0 || r.SecondsIn(foe, ForbidSkill) > 1));
        },
        ["changeling"] = (r, _) => Assert.True(ChessmanCardResManager.Instance.GetResByEntityId(r.Hero.ResID)!.IsWildcard),
        ["burr"] = (r, n) =>
        {
            r.Wait(0.1);
            // There is no cast: the foe's own hit of 100 sends the share n[0] back to it.
            Hit(r.Foes[0], r.Hero);
            r.FoesLost(100 * n[0], 1, 0, 0, 0, 0);
        },
        ["crab"] = (r, n) =>
        {
            r.Cast();
            r.FoesLost(n[0], 1, 0, 0, 0, 0);
            Near(-n[1], Value(r.Foes[0], AttrType.Armor));
        },
        ["crow"] = (r, n) =>
        {
            Set(r.Foes[4], AttrType.Mp, 150);
            r.Cast();
            Near(150 - n[0], Mana(r.Foes[4]));
        },
        ["wicklight"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 0, 1, 1, 0);
            r.Was(r.Foes[2], ForbidAttack, n[1]);
        },
        ["boar"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 0, 1, 1, 0);
            Assert.InRange(Distance(r.Hero, r.Foes[3]), 1, 1.5);
        },
        ["troll"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[1], 1, 1, 0, 0, 0);
            r.WasStunned(r.Foes[1], n[2]);
        },
        ["dragon"] = (r, n) =>
        {
            CastAndWait(r).FoesLost(n[0], 1, 1, 1, 1, 1);
        },
    };

    public SkillDescriptionTests() => BuiltRecords.Load();

    /// <summary>
    /// Built from the keys alone, so the cases can be listed before any records are loaded.
    /// </summary>
    public static TheoryData<string> Casters => [.. Checks.Keys];

    [Theory]
    [MemberData(nameof(Casters))]
    public void ASkillDoesWhatItsDescriptionSays(string caster)
    {
        // There is one entity record of the same name per star, so their count is the highest
        // star. Each star gets a fresh fight, which is disposed of at the end of its round.
        for (int star = 1; star <= BattleMetas.Instance.EntityList.Count(res => res.Name == caster); star++)
        {
            // The friend beside the caster is a piece that shares no synergy with it.
            string neighbour = caster == "barrow" ? "acorn" : "hopper";
            using var rehearsal = new Rehearsal($"{caster}:{star}@3.3,{neighbour}@2.3,hopper@7.0");
            SkillRes skill = ChessmanCardResManager.Instance.GetResByEntityId(rehearsal.Hero.ResID)!.SkillRes!;

            Checks[caster](rehearsal, NumbersIn(skill.LocalizadDesc2));
            rehearsal.EndsInOrder();
        }
    }

    [Fact]
    public void EveryPieceHasACheck()
    {
        // The card of the first star stands for the whole piece, since the names in Checks do not
        // depend on stars.
        string[] missing = [.. ChessmanCardResManager.Instance.HeroCards.Select(stars => stars[0].EntityRes.Name).Except(Checks.Keys)];
        Assert.True(missing is [], $"Say in Checks what the skill of each new piece does: {string.Join(", ", missing)}");
    }

    /// <summary>
    /// Six seconds let flights, burns and stuns run their course. Flags are counted only in frames
    /// that pass through Wait, so Was and WasStunned depend on this too. The rehearsal is returned
    /// so that a check can go straight on to FoesLost.
    /// </summary>
    private static Rehearsal CastAndWait(Rehearsal rehearsal)
    {
        rehearsal.Cast();
        rehearsal.Wait(6);
        return rehearsal;
    }
}
