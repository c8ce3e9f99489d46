/*
 * Tests how a piece looks during a fight: clips, health bars, visibility and damage numbers. The
 * constructor brings a match to the fighting state and then pauses movement, attacks and skills of
 * the units on the watched board, so that changes come from the test itself. Tests act on the
 * logical unit, through abnormities, GoDie, Revive or Hurt, and read the result from the view
 * after some frames.
 */
namespace Vexmoor.Client.Tests;

public class FighterTests : ShownMatchTest
{
    private readonly ComUnit _unit;

    /// <summary>A piece in a fight in which nobody does anything.</summary>
    public FighterTests()
    {
        Play(BotMatch.Create(2, 7));
        BattleArea board = BattleStuff.LockArea!;
        PlayUntil(() => board.UnitList is [{ Entity.Performer.HasModel: true }, ..]);
        // Bars belong to the fight, so none may be shown while the board is still being prepared.
        Assert.Empty(Shown<UnitHud>());
        PlayUntil(() => board.State == BattleAreaState.Fighting);
        EntityAbnormityType[] still = [EntityAbnormityType.PauseMove, EntityAbnormityType.PauseAttack, EntityAbnormityType.PauseSkill];
        board.UnitList.ForEach(unit => unit.Entity.Abnormity.Add(still));
        _unit = board.UnitList[0];
        Frames(10, 0.1);
    }

    private EntityPerformerCtrl View => _unit.Entity.PerformerCtrl;

    private string Clip => View.Model!.GetComponent<Animator>()!.CurrentState!.Name;

    [Fact]
    public void ItReelsFallsAndComesBackWithItsBars()
    {
        UnitHud hud = View.RootNode.GetComponentInChildren<UnitHud>()!;
        _unit.Entity.Abnormity.Add([EntityAbnormityType.ForbidMove, EntityAbnormityType.ForbidAttack, EntityAbnormityType.ForbidSkill]);
        Frames(20, 0.1);
        Assert.Equal("vertigo", Clip);
        // The stunned clip needs the three bans together. Lifting just one of them is enough to
        // return to idle, without waiting for a frame.
        _unit.Entity.Abnormity.Remove(EntityAbnormityType.ForbidAttack);
        Assert.Equal("idle", Clip);

        _unit.GoDie(DeathReason.Logic, _unit.Entity);
        Frames(2, 0.1);
        Assert.Equal(("death", false), (Clip, hud.ObjRoot.ActiveSelf));

        _unit.Revive(FixedMath.Half);
        Frames(2, 0.1);
        Assert.Equal(("born", true), (Clip, hud.ObjRoot.ActiveSelf));
        Assert.Equal(0.5f, hud.SpriteHp.GetValue(), 0.01f);
    }

    [Fact]
    public void AFoeThatHidesIsGoneAndOneThatWasLostStaysAsAGhost()
    {
        Entity foe = _unit.Entity.BattleArea.UnitList.Find(unit => unit.Entity.CampId != _unit.Entity.CampId)!.Entity;
        // Hidden alone makes a foe invisible. Once it is also under the three bans it must be seen
        // again, although Hidden is still set.
        foe.Abnormity.Add([EntityAbnormityType.Hidden]);
        Assert.False(foe.PerformerCtrl.IsVisable);

        foe.Abnormity.Add([EntityAbnormityType.ForbidMove, EntityAbnormityType.ForbidAttack, EntityAbnormityType.ForbidSkill]);
        Assert.True(foe.PerformerCtrl.IsVisable);
    }

    [Fact]
    public void ATrickleIsWrittenWhenItHasAddedUpAndBlowsOfOneMomentAreOneNumber()
    {
        // A fiftieth of full health, rounded down to whole points: 730 health gives 14. Two such
        // hits stay unwritten, and the third brings up the sum, 42.
        long tick = (_unit.HpAttr.MaxValue / 50 / FixedMath.One) * FixedMath.One;
        Hurt(AttackType.Skill, tick);
        Hurt(AttackType.Skill, tick);
        Assert.Empty(Shown<FloatText>());

        Hurt(AttackType.Skill, tick);
        Assert.Equal($"{3 * tick / FixedMath.One}", Assert.Single(Shown<FloatText>()).Text[0].Value);
        // One second lets the first number disappear, so that the Single below sees the melee
        // number alone. Blows of 1 and 2 points, 0.1 seconds apart, merge into 3.
        Frames(10, 0.1);
        Hurt(AttackType.Melee, FixedMath.One);
        Frames(1, 0.1);
        Hurt(AttackType.Melee, 2 * FixedMath.One);
        Assert.Equal("3", Assert.Single(Shown<FloatText>()).Text[0].Value);
    }

    [Fact]
    public void ANumberGoesAlongWithItsPiece()
    {
        Hurt(AttackType.Melee, FixedMath.One);
        View.Pos += new Vector3(2, 0, 1);
        Frames();

        // The number floats above the piece, so its height is dropped before comparing it with the
        // ground position.
        Assert.Equal(View.GroundPos, Shown<FloatText>()[0].Transform.LocalPosition with { Y = 0 });
    }

    [Fact]
    public void AWinnerCheersAtTheViewerEvenWhenItWasStunned()
    {
        _unit.Entity.Abnormity.Add([EntityAbnormityType.ForbidMove, EntityAbnormityType.ForbidAttack, EntityAbnormityType.ForbidSkill]);
        BattleArea board = _unit.Entity.BattleArea;
        // FindAll returns a new list, so the deaths cannot upset the loop if they alter UnitList.
        board.UnitList.FindAll(unit => unit.Entity.CampId != _unit.Entity.CampId)
            .ForEach(foe => foe.GoDie(DeathReason.Logic, _unit.Entity));
        PlayUntil(() => board.State != BattleAreaState.Fighting);
        Frames(12);

        Assert.Equal("victory", Clip);
        // For unit vectors, 0.4 accepts an angle of up to about 66 degrees from the camera's
        // forward direction.
        Assert.True(Vector3.Dot(View.Model!.Transform.Forward, HudManager.CameraNode!.Forward) > 0.4f);
    }

    /// <summary>
    /// Sends a hit straight to the unit, past any attacker. The amount is in fixed-point units, so
    /// one health point is FixedMath.One.
    /// </summary>
    private void Hurt(AttackType type, long amount)
    {
        var hit = new AttackInfo { AtkType = type, DmgType = DamageType.Real, AttackPoint = amount };
        _unit.BeAttack(ref hit);
    }
}
