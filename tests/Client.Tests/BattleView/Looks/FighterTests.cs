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
    public void ABlowIsWrittenAtOnceAndATrickleWhenItHasAddedUp()
    {
        long tick = (_unit.HpAttr.MaxValue / 50 / FixedMath.One) * FixedMath.One;
        Hurt(AttackType.Skill, tick);
        Hurt(AttackType.Skill, tick);
        Assert.Empty(Shown<FloatText>());

        Hurt(AttackType.Skill, tick);
        Hurt(AttackType.Melee, FixedMath.One);
        Assert.Equal([$"{3 * tick / FixedMath.One}", "1"], Shown<FloatText>().Select(text => text.Text[0].Value));
    }

    private void Hurt(AttackType type, long amount)
    {
        var hit = new AttackInfo { AtkType = type, DmgType = DamageType.Real, AttackPoint = amount };
        _unit.BeAttack(ref hit);
    }
}
