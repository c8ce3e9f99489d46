/*
 * Checks the two ways one entity follows another: an attachment, tied to the owner it is created
 * with, and a binder, whose target can be swapped at any time. Both react as soon as the followed
 * entity moves, so places are read without stepping the board.
 */
using static Vexmoor.Simulation.Tests.TestBoard;

namespace Vexmoor.Simulation.Tests;

public class FollowerTests : EffectTest
{
    [Fact]
    public void AnAttachedEntityFollowsItsOwnersPlaceButTakesItsAngleOnlyOnce()
    {
        ComResData[] tall = Components(new ResMetaTransform { Height = Fix(2) });
        Entity owner = Board.Area.EntityMgr.CreateEntity(new() { ResId = Board.Add(new EntityRes { ComMetas = tall }), Pos = Vec(2, 2) });
        ComTransform attached = Attach(owner, new() { PosOffset = Vec(1, 0), Rotate = true, AngleOffset = 7, Anchor = Fix(0.5) }).Trans;
        // Half of the owner's height of 2 gives 1, and the offset is added to its place.
        Assert.Equal((Vec(3, 2), Fix(1)), (attached.Pos, attached.HeightPos));

        owner.Trans.SetDirection(Vec(0, 1), null);
        owner.Trans.SetPosition(Vec(4, 4), TransformType.Move, null);
        owner.Trans.HeightPos = Fix(0.5);
        // The height is 0.5 + 2 * 0.5 = 1.5. The angle keeps its starting 7 although the owner has
        // turned since, while the offset (1, 0) does turn, to about (0, 1); the tolerance covers
        // rounding.
        Assert.Equal((Fix(1.5), 7), (attached.HeightPos, attached.Angle));
        Assert.InRange(Vector2d.SqrDistance(Vec(4, 5), attached.Pos), 0, 10);
    }

    [Fact]
    public void AnAttachmentTakesItsBuffAlongAndMayGoWithItsOwner()
    {
        Entity chain = Attach(Foe, new() { BuffId = Endless(Root()) }), hat = Attach(Hero, new() { DestroyWithOwner = true });
        Assert.True(IsRooted(Foe));

        chain.DestroySelf();
        Hero.DestroySelf();
        // The hat is marked at once, with its owner; the chain's buff is checked only after frames
        // have run.
        Assert.True(hat.Destroyed);
        Board.Step(2);
        Assert.False(IsRooted(Foe));
    }

    [Fact]
    public void ABinderRunsOnlyTheEffectThatFitsItsTarget()
    {
        TargetFilterRes[] enemies = Filters(new TfCampMeta { Camp = CampType.EnemyCamp });
        var onEnemies = new BindConditionEffect { Filter = enemies, BindFn = Mark(1), UnbindFn = Mark(10) };
        ComBinder binder = Binder(new() { Effects = [onEnemies] });
        Array.ForEach([Foe, Foe, Hero], target => binder.Target = target);
        Foe.Trans.Pos = Vec(7, 7);
        Hero.Trans.Pos = Vec(0, 3);
        Assert.Equal(Vec(0, 3), binder.Entity.Trans.Pos);

        Hero.DestroySelf();
        // Foe's 11 is one bind (1) and one unbind (10), so setting the same target again repeats
        // nothing. Hero fails the filter and gets neither mark, and his destruction clears the
        // target.
        Assert.Equal((11, 0, null), (Marks(Foe), Marks(Hero), binder.Target));
    }

    [Fact]
    public void TwoBindersThatChaseEachOtherAreCutShort()
    {
        // The offset makes every step a real move, so the chase would never settle by itself.
        ComBinder first = Binder(new() { PosOffset = Vec(0.01, 0) }), second = Binder(new() { PosOffset = Vec(0.01, 0) });
        (first.Target, second.Target) = (second.Entity, first.Entity);
        first.Entity.Trans.Pos = Vec(1, 1);

        Assert.Single(Board.TakeErrors());
    }

    private ComBinder Binder(ResMetaBinder meta) => Board.Create(Vec(3, 6), OwnCamp, meta).GetComponent<ComBinder>();

    private Entity Attach(Entity owner, ResMetaAttachOwner meta) => Board.Area.EntityMgr.CreateEntity(
        new() { ResId = Board.Add(new EntityRes { ComMetas = Components(typeof(ComTransform), meta) }), Owner = owner });
}
