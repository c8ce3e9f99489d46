/*
 * Fields just enough pieces of one synergy to reach a step, and compares what happens with the
 * numbers in that step's description. The theory takes its cases from the keys of Checks, picks
 * the members from the hero cards, adds a hopper as an outsider and gives the fight and the
 * numbers to the check. The outsider, Friends[^1], tells effects for the whole side from those for
 * members only. EndsInOrder closes each case, and a separate fact looks for steps without a check.
 */
using static Vexmoor.Simulation.EntityAbnormityType;
using static Vexmoor.Workbench.Tests.Rehearsal;

namespace Vexmoor.Workbench.Tests;

/// <summary>
/// Each step of a synergy does what its description says. Its first piece stands before the dummies, the others in the last row;
/// the last friend, beside the first, has no synergy. A check gets the numbers of the English text, in order.
/// </summary>
public sealed class SynergyDescriptionTests
{
    /// <summary>
    /// The key pairs the synergy's name with the number of pieces that the step needs. The numbers
    /// come from the text of that step alone, so a value belonging to a lower step is written out
    /// in the check, as with 0.5 in the second one.
    /// </summary>
    private static readonly Dictionary<(string Synergy, int Pieces), Action<Rehearsal, double[]>> Checks = new()
    {
        [("stonekin", 2)] = (r, n) =>
        {
            TurnsToStone(r, r.Hero, n[0]);
            r.Wait(n[1] + 0.2);
            r.Was(r.Hero, IgnoreDamage, n[1]);
            // Two hits of 100 have landed, the first of which only used up the margin left by
            // TurnsToStone. With n[0] at 0.5 the piece turns at 4900, and the share n[2] is added
            // to that.
            Near((n[0] + n[2]) * Health - 100, Value(r.Hero, AttrType.Hp));
        },
        [("stonekin", 4)] = (r, n) =>
        {
            TurnsToStone(r, r.Hero, 0.5);
            r.Wait(4);
            TurnsToStone(r, r.Hero, n[0]);
        },
        [("stonekin", 6)] = (r, n) =>
        {
            // At this step the outsider turns to stone as well.
            TurnsToStone(r, r.Friends[^1], n[0]);
        },
        [("sylvan", 2)] = (r, n) =>
        {
            Fell(r.Foes[0], r.Hero);
            // Just before its time is up the bush must still stand where the hero fell and hold
            // both foes in front.
            r.Wait(n[3] - 0.2);
            Entity bush = Assert.Single(r.Called);
            Assert.Equal((n[0], r.Hero.Trans.Pos), (Value(bush, AttrType.Hp), bush.Trans.Pos));
            Assert.Equal(r.Foes[..2], r.Foes.Where(foe => foe.Unit!.LockTarget == bush.Unit));
        },
        [("sylvan", 4)] = (r, n) =>
        {
            Leave(r.Friends[^1], 0.5);
            Fell(r.Foes[0], r.Hero);
            Near((0.5 - n[1]) * Health, Lost(r.Friends[^1]));
        },
        [("sylvan", 6)] = (r, n) =>
        {
            Leave(r.Hero, 0.5);
            // Slightly more than three seconds gives time for three heals and not a fourth.
            r.Wait(3.2);
            Near((0.5 - 3 * n[0]) * Health, Lost(r.Hero));
        },
        [("ember", 2)] = (r, n) =>
        {
            // The hit has no force, so the foe's loss comes from burning alone.
            Hit(r.Hero, r.Foes[0], 0);
            Near(1 - n[2], Value(r.Foes[0], AttrType.HpRecoverRatio));
            r.Wait(6);
            r.FoesLost(n[0] * n[1] * Health, 1, 0, 0, 0, 0);
        },
        [("ember", 4)] = (r, n) =>
        {
            Hit(r.Hero, r.Foes[0], 0);
            r.Wait(1.1);
            r.FoesLost(n[0] * Health, 1, 0, 0, 0, 0);
            Fell(r.Hero, r.Foes[0]);
            // The felled foe has lost all its health, which is the amount here, so n[1] is the
            // share of full health that passes to the one beside it.
            r.FoesLost(Health, 1, n[1], 0, 0, 0);
        },
        [("ember", 6)] = (r, n) =>
        {
            Hit(r.Friends[^1], r.Foes[0], 0);
            r.Wait(1.1);
            r.FoesLost(n[0] * Health, 1, 0, 0, 0, 0);
        },
        [("tide", 2)] = (r, n) =>
        {
            Leave(r.Hero, 0.5);
            r.Cast();
            Near((0.5 - n[0]) * Health, Lost(r.Hero));
            // The hero has spent its mana on the cast, the second member receives n[1], and the
            // outsider gets nothing.
            Assert.Equal([0, n[1], 0], r.Friends.Select(Mana));
        },
        [("tide", 4)] = (r, n) =>
        {
            r.Cast(r.Friends[2]);
            Near(n[0], Mana(r.Friends[^1]));
        },
        [("tide", 6)] = (r, n) =>
        {
            Leave(r.Friends[^1], 0.5);
            r.Cast(r.Friends[2]);
            Near((0.5 - n[0]) * Health, Lost(r.Friends[^1]));
        },
        [("skyborn", 2)] = (r, n) =>
        {
            Array.ForEach(r.Friends, friend => Fell(r.Foes[0], friend));
            r.Wait(3);
            Assert.Equal(5 * n[0], r.Area.ResultParam!.ReduceHp, 0.5);
        },
        [("skyborn", 4)] = (r, n) =>
        {
            r.Wait(n[0] - 0.2);
            // The outsider is tested 0.2 seconds before and after the stated end: first untouched,
            // then hit in full.
            Near(0, Hit(r.Foes[0], r.Friends[^1]));
            r.Wait(0.4);
            Near(100, Hit(r.Foes[0], r.Friends[^1]));
        },
        [("skyborn", 6)] = (r, n) =>
        {
            r.Wait(8);
            Assert.Equal((n[0], 0), (Value(r.Hero, AttrType.Dodge), Value(r.Friends[^1], AttrType.Dodge)));
        },
        [("clockwork", 2)] = (r, n) =>
        {
            List<IdentityBattleData> synergies = r.Area.GetCampChessmanData(Skirmish.LeftCamp)!.Identities;
            int Needed(string piece) => r.Area.GetChessmanAssembleNeedCnt(Skirmish.LeftCamp, synergies, LineUp.Parse(piece)[0].Res);
            // Only a first-star member needs fewer copies. The same piece at two stars, and one
            // from outside the synergy, still need three.
            Assert.Equal([(int)n[0], 3, 3], [Needed("popgun"), Needed("popgun:2"), Needed("acorn")]);
            Near(n[1], Haste(r.Hero));
        },
        [("clockwork", 4)] = (r, n) =>
        {
            r.Wait(0.3);
            Fell(r.Foes[0], r.Hero);
            r.Wait(n[0] - 0.2);
            // A second deadly blow while it runs on neither ends nor prolongs the time: the hero
            // is dead 0.2 seconds past n[0], counted from the first.
            Fell(r.Foes[0], r.Hero);
            Assert.True(r.Hero.Unit!.IsAlive);
            r.Wait(0.4);
            Assert.False(r.Hero.Unit.IsAlive);
        },
        [("clockwork", 6)] = (r, n) =>
        {
            Fell(r.Foes[0], r.Hero);
            r.Wait(6);
            r.FoesLost(n[1], 1, 1, 0, 0, 0);
        },
        [("gloom", 2)] = (r, n) =>
        {
            r.Wait(12);
            // Which foe is taken is left open, so it is found by its flag; Single also fails if
            // there were two or none.
            Entity lost = r.Foes.Single(foe => r.SecondsIn(foe, IgnoreDamage) > 0);
            r.WasStunned(lost, n[0]);
        },
        [("gloom", 4)] = (r, n) =>
        {
            r.Wait(12);
            Entity lost = r.Foes.Single(foe => Lost(foe) > 0);
            r.WasStunned(lost, n[0]);
            Near(n[1] * Health, Lost(lost));
        },
        [("gloom", 6)] = (r, n) =>
        {
            r.Wait(12);
            // The foe held for the shortest time is measured, since others may be held longer by
            // other effects. Had one been spared, the minimum would be zero.
            r.WasStunned(r.Foes.MinBy(foe => r.SecondsIn(foe, ForbidMove))!, n[0]);
        },
        [("guardian", 2)] = (r, n) =>
        {
            r.Wait(1);
            // The outsider beside the hero is shielded while the hero takes the full 100; with
            // four pieces the hero is shielded too.
            Near(100 - 100 * n[1], Hit(r.Foes[0], r.Friends[^1]));
            Near(100, Hit(r.Foes[0], r.Hero));
        },
        [("guardian", 4)] = (r, n) =>
        {
            r.Wait(1);
            Near(100 - 100 * n[0], Hit(r.Foes[0], r.Hero));
        },
        [("blade", 2)] = (r, n) =>
        {
            r.Wait(0.3);
            Leave(r.Hero, 0.1);
            Fell(r.Hero, r.Foes[0]);
            Assert.Equal(((0.1 + n[0]) * Health, n[1]), (Value(r.Hero, AttrType.Hp), Mana(r.Hero)));
        },
        [("blade", 4)] = (r, n) =>
        {
            r.Wait(0.3);
            Fell(r.Hero, r.Foes[0]);
            r.Wait(10);
            // Ten seconds after the kill the haste still stands, so it does not wear off quickly.
            Near(n[0], Haste(r.Hero));
        },
        [("ranger", 2)] = (r, n) =>
        {
            r.Wait(1);
            // The hero has foes right before it and gains nothing, while the member in the last
            // row does.
            Near(0, Haste(r.Hero));
            Near(n[1], Haste(r.Friends[1]));
        },
        [("ranger", 4)] = (r, n) =>
        {
            r.Wait(1);
            Assert.True(Haste(r.Friends[1]) > n[0]);
            // Assert.All serves as a loop: four rangers shoot twice, eight hits in all, and still
            // the foe is held for n[1] seconds in total.
            Assert.All(r.Friends[..4], ranger => Hit(ranger, r.Foes[0], how: AttackType.Range));
            Assert.All(r.Friends[..4], ranger => Hit(ranger, r.Foes[0], how: AttackType.Range));
            r.Wait(6);
            r.Was(r.Foes[0], ForbidMove, n[1]);
            Assert.Equal(5, r.Foes[0].Trans.GridPos.y);
        },
        [("mage", 2)] = (r, n) =>
        {
            r.Wait(0.3);
            Assert.Equal([n[0], n[0], 0], r.Friends.Select(Mana));
        },
        [("mage", 4)] = (r, n) =>
        {
            Hit(r.Hero, r.Foes[0], how: AttackType.Skill);
            // The second foe is hit by a shot instead of a skill, to show that only skills
            // silence.
            Hit(r.Hero, r.Foes[1], how: AttackType.Range);
            r.Wait(4);
            r.Was(r.Foes[0], ForbidSkill, n[0]);
            r.Was(r.Foes[1], ForbidSkill, 0);
        },
        [("mystic", 2)] = (r, n) =>
        {
            Leave(r.Friends[^1], 0.5);
            r.Friends[^1].Buff.AddBuff(BuffNamed("stun"), 0, r.Foes[0], 1, 20_000);
            // Waiting a second beyond n[0] would expose a stun that was not cut short.
            r.Wait(n[0] + 1);
            r.WasStunned(r.Friends[^1], n[0]);
            Near((0.5 - 2 * n[2]) * Health, Lost(r.Friends[^1]));
        },
        [("mystic", 4)] = (r, n) =>
        {
            Leave(r.Friends[^1], 0.5);
            r.Wait(5.1);
            r.Friends[^1].Buff.AddBuff(BuffNamed("stun"), 0, r.Foes[0], 1, 0);
            Assert.True(r.Friends[^1].Abnormity.CheckCanAttack());
            // Only a bound is checked, because the friend may have been healed by more than n[0].
            Assert.True(Lost(r.Friends[^1]) < (0.5 - n[0]) * Health);
        },
        [("rogue", 2)] = (r, n) =>
        {
            Leave(r.Hero, n[0]);
            // Health stands exactly at the limit, and this hit of 100 takes it below. The same 100
            // is subtracted again in the last line.
            Hit(r.Foes[0], r.Hero);
            r.Wait(6);
            r.Was(r.Hero, Hidden, n[1]);
            Near((n[0] + n[2]) * Health - 100, Value(r.Hero, AttrType.Hp));
        },
        [("rogue", 4)] = (r, n) =>
        {
            Near(100, Hit(r.Hero, r.Foes[0]));
            // The blow takes the hero from 10,000 to 4000. After it, the next hit on any of the
            // five foes is multiplied by n[0], whereas the hit before did a plain 100.
            Hit(r.Foes[0], r.Hero, 0.6 * Health);
            Assert.All(r.Foes, foe => Near(100 * n[0], Hit(r.Hero, foe)));
        },
        [("tamer", 2)] = (r, n) =>
        {
            r.Wait(0.3);
            Assert.Equal(["lamb", "chick"], r.Called.Select(pet => pet.Res.Name));
            Assert.Equal((n[0], n[3]), (Value(r.Called[0], AttrType.Hp), Value(r.Called[0], AttrType.AttackPoint)));
        },
        [("tamer", 4)] = (r, n) =>
        {
            r.Wait(0.3);
            Assert.Equal(8, r.Called.Length);
        },
    };

    public SynergyDescriptionTests() => BuiltRecords.Load();

    public static IEnumerable<object[]> Steps => Checks.Keys.Select(step => new object[] { step.Synergy, step.Pieces });

    [Theory]
    [MemberData(nameof(Steps))]
    public void AStepDoesWhatItsDescriptionSays(string name, int pieces)
    {
        IdentityRes synergy = BattleMetas.Instance.IdentityList.Single(res => res.Name == name);
        // The first members in the order of the hero cards are taken at their first star. The
        // first goes to 3.3 and the others to 2.0, 3.0 and so on, which keeps the row behind free
        // of clashes.
        IEnumerable<string> members = ChessmanCardResManager.Instance.HeroCards.Select(stars => stars[0])
            .Where(card => card.CheckIdentityTypeByValue(synergy.ResId))
            .Take(pieces)
            .Select((card, index) => $"{card.EntityRes.Name}@{(index == 0 ? "3.3" : $"{index + 1}.0")}");
        using var rehearsal = new Rehearsal($"{string.Join(',', members)},hopper@2.3");
        // The description is asked for by the place of the step in Effects, not by its number of
        // pieces, hence the search.
        string description = synergy.GetLocalizedEffectDesc(Array.FindIndex(synergy.Effects, step => step.Num == pieces));

        Checks[(name, pieces)](rehearsal, NumbersIn(description));
        rehearsal.EndsInOrder();
    }

    [Fact]
    public void EveryStepHasACheck()
    {
        // Steps are read from the records, so a new one without an entry in Checks is named in the
        // failure.
        IEnumerable<(string, int)> steps =
            BattleMetas.Instance.IdentityList.SelectMany(synergy => synergy.Effects.Select(step => (synergy.Name, step.Num)));
        (string, int)[] missing = [.. steps.Except(Checks.Keys)];
        Assert.True(missing is [], $"Say in Checks what each new step of a synergy does: {string.Join(", ", missing)}");
    }

    /// <summary>
    /// Proves that the piece turns to stone only once its health is below the limit. With 0.5 it
    /// starts at 5100: the first hit brings it to 5000, which is not yet enough, the second to
    /// 4900, and the third does nothing. The caller can rely on the piece being 100 under the limit
    /// afterwards.
    /// </summary>
    private static void TurnsToStone(Rehearsal rehearsal, Entity piece, double below)
    {
        Leave(piece, below + 0.01);
        Assert.Equal([100, 100, 0], Enumerable.Range(0, 3).Select(_ => Hit(rehearsal.Foes[0], piece)));
    }
}
