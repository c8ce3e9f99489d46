/*
 * Tests what a buff shows on a piece: effects, model and material changes, animations, sounds and
 * lines to its source. The constructor registers blank buffs in BattleMetas, starts a match and
 * waits until the first piece of the watched board has a model. A test calls Show, which fills one
 * blank buff with effects and controllers and adds it to the piece, and later removes it by the
 * returned id. Between these it may hide the board by changing BattleStuff.LockPlayer, which takes
 * the model away for a time.
 */
namespace Vexmoor.Client.Tests;

public class BuffEffectTests : ShownMatchTest
{
    private const string Hopper = "role/prefabs/h101:h101s1", Burr = "role/prefabs/h102:h102s1", Stars = "Effect/state-stun";

    /// <summary>
    /// The queue holds the same objects that go into BattleMetas, so a change made to one in Show
    /// also reaches the registered buff. There are three, so a test can call Show three times
    /// before Dequeue throws.
    /// </summary>
    private readonly Queue<BuffRes> _spareBuffs =
        new(from id in Enumerable.Range(1, 3) select new BuffRes { ResId = (uint)id, Acts = [new() { LifeTimeMs = 0 }] });
    private readonly Entity _piece;
    /// <summary>
    /// While this is null, Show names the piece itself as the source of the buff.
    /// </summary>
    private Entity? _source;

    public BuffEffectTests()
    {
        BattleMetas.Instance.BuffList.AddRange(_spareBuffs);
        BattleMetas.Use(BattleMetas.Instance);
        Play(BotMatch.Create(2, 7));
        // The pattern also fails on an empty list, so UnitList[0] is certain to exist afterwards.
        PlayUntil(() => BattleStuff.LockArea!.UnitList is [{ Entity.Performer.HasModel: true }, ..]);
        _piece = BattleStuff.LockArea!.UnitList[0].Entity;
    }

    private EntityPerformerCtrl View => _piece.PerformerCtrl;

    public override void Dispose()
    {
        // The match is taken down first, while the metadata it relies on still exists. Destroying
        // BattleMetas then keeps the added buffs out of the next test.
        base.Dispose();
        BattleMetas.DestroyInstance();
    }

    [Fact]
    public void EffectsAndControllersMoveOnToEachNewModel()
    {
        string own = View.Model!.Name;
        uint held = Show(Stars, With<BecPauseAnim>(), With<BecChangeMatertial>(new BecChangeMatertialMeta { ShaderSufix = "_alpha" }));
        ModelRenderer first = View.Model.GetComponent<ModelRenderer>()!;

        uint high = Show("", With<BecPauseAnim>(), With<BecChangeModel>(new BecChangeModelMeta { ModelPath = Hopper, Priority = 5 }));
        // The later buff has the lower priority, 1 against 5, so the model stays h101s1. Removing
        // the higher one uncovers h102s1, and removing both brings back the piece's own model.
        uint low = Show("", With<BecChangeModel>(new BecChangeModelMeta { ModelPath = Burr, Priority = 1 }));
        Assert.Equal(("h101s1", true), (View.Model.Name, View.Performer!.AnimPause));
        // The replaced model must have its shared material back, or the altered one would go with
        // it to its next user.
        Assert.Same(ModelMaterials.Solid, first.SharedMaterial);

        _piece.Buff.RemoveBuff(high);
        Assert.Equal("h102s1", View.ModelObj!.Name);
        _piece.Buff.RemoveBuff(low);
        Assert.Equal(own, View.ModelObj.Name);
        Assert.NotNull(View.Performer!.GetAttachNode(EffectAttachPos.Head)!.GetComponentInChildren<EffectPlayer>());
        // Two buffs paused the animation and one is gone. The pause has to last until the other,
        // held, is removed too, and must have been carried over to each new model.
        Assert.True(View.Performer.AnimPause);
        _piece.Buff.RemoveBuff(held);
        Assert.False(View.Performer.AnimPause);
        Assert.Empty(Errors);
    }

    [Fact]
    public void ATintIsTakenAwayWithoutTheOtherOverrides()
    {
        ModelRenderer figure = View.Model!.GetComponent<ModelRenderer>()!;
        var block = new PropertyBlock();
        // This override stands for a value set by someone else. Removing the tint must clear
        // _MainColor alone and leave _Period at 2.
        block.SetFloat("_Period", 2);
        figure.SetPropertyBlock(block);
        var tint = new BecChangeMatPropertyMeta { PropType = MatPropertyType.Color, PropertyKey = "_MainColor", ColorVal = new(0, 0, 1) };

        uint effect = Show("", With<BecChangeMatProperty>(tint));
        figure.GetPropertyBlock(block);
        Assert.Equal(tint.ColorVal, block.GetColor("_MainColor"));

        _piece.Buff.RemoveBuff(effect);
        figure.GetPropertyBlock(block);
        Assert.Equal((false, 2f), (block.Has("_MainColor"), block.GetFloat("_Period")));
    }

    [Fact]
    public void ALoopSurvivesTheHidingOfItsBoardAndFadesAfterItsBuff()
    {
        uint stun = Show(Stars);
        GameObjectPool stars = GameObjectPoolMgr.GetPool(Stars);

        BattleStuff.LockPlayer = Players[1];
        BattleStuff.LockPlayer = Players[0];
        FramesUntil(() => View.HasModel);
        Frames(2);
        // Exactly one player may match: none would mean the loop was lost with the old model, and
        // two would mean it was started again beside the old one.
        Assert.Single(View.RootNode.SceneObject.GetComponentsInChildren<EffectPlayer>(), player =>
            player.Source == View.Model!.Transform && player.Name == "state-stun");

        _piece.Buff.RemoveBuff(stun);
        Frames(2);
        // Two frames after the removal the effect is still fading out and so still counts as used.
        // It returns to its pool within the next 60 frames.
        Assert.Equal(1, stars.UsingCount);
        Frames(60);
        Assert.Equal(0, stars.UsingCount);
    }

    [Fact]
    public void AnAnimationAndEffectsLastAsLongAsTheirBuff()
    {
        var effects = new BecPlayEffectMeta { AddRes = "Effect/barrow", EffectRes = "Effect/cinder", RmvRes = "Effect/menhir" };
        // Counts the instances in use of the add, repeat and remove effects, in that order.
        int[] Counts() =>
            [.. new[] { effects.AddRes, effects.EffectRes, effects.RmvRes }.Select(key => GameObjectPoolMgr.GetPool(key).UsingCount)];
        Animator animator = View.Model!.GetComponent<Animator>()!;

        uint id = Show("", With<BecPlayEffect>(effects), With<BecPlayAnim>(new BecPlayAnimMeta { AnimName = "vertigo", Priority = 9 }));
        Buff buff = _piece.Buff.BuffList.Single(worn => worn.ResId == id);
        // Adding the buff plays the first effect once, and each callback plays the second, hence
        // 1, 2, 0. Removal adds the third without cutting the others short, which gives 1, 2, 1.
        buff.EffectCallback!();
        buff.EffectCallback();
        Assert.Equal([1, 2, 0], Counts());
        Assert.Equal("vertigo", animator.CurrentState!.Name);

        _piece.Buff.RemoveBuff(id);
        Assert.Equal([1, 2, 1], Counts());
        Assert.Equal("idle", animator.CurrentState!.Name);
    }

    [Fact]
    public void ALoopingSoundIsHeardOnlyWhileItsBoardIsShown()
    {
        const string Hum = "Sound/Battle:freeze";
        AudioClip clip = AudioManager.Instance.GetAudioClip(Hum)!;
        int Heard() => AudioManager.Instance.SceneObject.GetComponentsInChildren<AudioSource>()
            .Count(source => source.IsPlaying && source.Clip == clip);

        // The buff is added while the board is hidden, so the sound must stay silent at first and
        // yet start when the board is shown.
        BattleStuff.LockPlayer = Players[1];
        uint hum = Show("", With<BecAudio>(new BecAudioMeta { AudioRes = Hum }));
        Assert.Equal(0, Heard());
        BattleStuff.LockPlayer = Players[0];
        FramesUntil(() => View.HasModel);
        Assert.Equal(1, Heard());
        BattleStuff.LockPlayer = Players[1];
        Assert.Equal(0, Heard());
        BattleStuff.LockPlayer = Players[0];
        FramesUntil(() => View.HasModel);
        _piece.Buff.RemoveBuff(hum);
        Assert.Equal(0, Heard());
    }

    [Fact]
    public void AnEffectTurnsAndStretchesTowardsTheSourceOfItsBuff()
    {
        PlayUntil(() => BattleStuff.LockArea!.UnitList.Exists(unit => unit.Entity.CampId != _piece.CampId));
        _source = BattleStuff.LockArea!.UnitList.Find(unit => unit.Entity.CampId != _piece.CampId)!.Entity;
        const string Arrow = "Effect/Prefabs/UI:ui_battle_arrow";
        // One instance is put into the pool first so that Peek has something to reach. Its line is
        // switched on there, before Show takes it out for the buff.
        GameObjectPoolMgr.PreAlloc(Arrow, 1);
        GameObjectPoolMgr.Peek(Arrow)!.GetComponent<FXArrowLine>()!.LineRender.SceneObject.SetActive(true);
        Show(Arrow, With<BecFaceToSource>(), With<BecLineRenderer>(new BecLineRendererMeta()));
        Frames(2);

        FXArrowLine line = View.RootNode.GetComponentInChildren<FXArrowLine>()!;
        EntityPerformerCtrl source = _source.PerformerCtrl;
        // The dot product of two unit vectors is 1 when they point the same way, so the arrow must
        // face the source. The line then runs from the piece's head to the source's body.
        Assert.Equal(1, Vector3.Dot(line.Transform.Forward, (source.Pos - View.Pos).Normalized), 0.05f);
        Assert.InRange(Vector3.Distance(View.GetAttachGlobalPos(EffectAttachPos.Head), line.LineRender.Positions[0]), 0, 0.1f);
        Assert.InRange(Vector3.Distance(source.GetAttachGlobalPos(EffectAttachPos.Body), line.LineRender.Positions[1]), 0, 0.1f);
    }

    private static BuffEffectCtrlRes With<T>(object? meta = null) => new() { Type = typeof(T), Meta = meta };

    /// <summary>Gives the piece a buff that does nothing but show this.</summary>
    private uint Show(string path, params BuffEffectCtrlRes[] controllers)
    {
        // AddBuff gets nothing but the id, so the effects have to be set on the registered object
        // before the call.
        BuffRes buff = _spareBuffs.Dequeue();
        buff.Effects = [new BuffEffectRes { Path = path, AttachPos = EffectAttachPos.Head, CtrlRes = controllers }];
        return _piece.Buff.AddBuff(buff.ResId, 0, _source ?? _piece, 1, 0)!.ResId;
    }
}
