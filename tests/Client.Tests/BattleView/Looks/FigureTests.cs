/*
 * Tests figures outside a match: the generated templates, pooling, materials, skins and the
 * playing of clips. Most tests take a role from the pool through Figure, give it orders and
 * advance time by Frames with chosen lengths, so that the expected clip position can be worked
 * out. The others call the helpers for skins, models and animators directly. Errors collects what
 * the client logs, and a test that provokes an error has to account for it.
 */
namespace Vexmoor.Client.Tests;

public class FigureTests : ClientTest
{
    private const string Acorn = "role/prefabs/h003:h003s1";

    [Fact]
    public void EveryGeneratedTemplateMakesAWorkingObject()
    {
        string[] keys = [.. Assets.Names(typeof(Template)).Where(key => key.Split('/')[0] is "role" or "Bullet" or "Effect")];
        Assert.Contains("role/prefabs/h040:h040s3_q2", keys);
        // The _q2 variants are left out of the loop. For the rest, a role must have its attachment
        // nodes beneath it and its basic clips, while other templates just have to be created
        // without an error.
        foreach (string key in keys.Where(key => !key.EndsWith("_q2", StringComparison.Ordinal)))
        {
            SceneObject made = GameObjectPoolMgr.Alloc(key)!;
            if (made.GetComponent<RoleEntityPerformer>() is { } role)
            {
                Assert.All([EffectAttachPos.Body, EffectAttachPos.Hud, EffectAttachPos.Head], pos =>
                    Assert.True(role.GetAttachNode(pos)!.IsChildOf(made.Transform), key));
                Assert.All(["idle", key.Contains("/p0") ? "provoke" : "skill01"], state => Assert.NotNull(role.AnimInfo[state]));
            }

            made.DestroyNow();
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void APieceOnShowTakesItsParentsLayerAndGoesBackReadyForABoard()
    {
        var stand = new SceneObject("Stand") { Layer = Layers.UI };
        ChessmanCardRes card = ChessmanCardResManager.Instance.HeroCards.First()[0];

        SceneObject figure = Util.CreateChessPieces(card.EntityResId, 0, stand.Transform, playIdleShow: true)!;
        Assert.Equal((Layers.UI, "attack01"), (figure.Layer, figure.GetComponent<Animator>()!.CurrentState!.Name));
        Util.RecycleObj(figure);

        // Getting the same object back proves that recycling reached the pool. Its layer and clip
        // must then be reset, or a piece on a board would keep the look of the stand.
        Assert.Same(figure, GameObjectPoolMgr.Alloc(card.EntityRes.PerformerRes.ResPath));
        Frames();
        Assert.Equal((Layers.Default, "idle"), (figure.Layer, figure.GetComponent<Animator>()!.CurrentState!.Name));
    }

    [Fact]
    public void AModelWithoutAFinerMaterialTakesItsPlainOneOrKeepsTheSharedOne()
    {
        Assert.NotNull(ChessmanModels.GetChessmanMaterial(":Materials/Ring", (int)RenderLevel.VeryHigh));

        RoleEntityPerformer role = Figure();
        // This figure has no finer material, so asking for the highest level must leave the shared
        // one in place.
        role.QualityLevel = (int)RenderLevel.VeryHigh;
        Assert.Same(ModelMaterials.Solid, role.GetComponent<ModelRenderer>()!.SharedMaterial);
    }

    [Fact]
    public void AuthoringDataAddsItsPerformerOnce()
    {
        EntityDataConfigure configure = new SceneObject("Model").AddComponent<EntityDataConfigure>();
        // Without a Configure there is nothing to build from, so the result is null. Once it is
        // set, both methods must return the same performer.
        Assert.Null(configure.AddEntityPerformer());

        configure.Configure = new EntityPerformerData();

        Assert.Same(Assert.IsType<EntityPerformer>(configure.AddEntityPerformer()), configure.CreatEntityPerformer());
    }

    [Fact]
    public void AnAnimationGivesWayOnlyToAnEqualOrHigherPriorityWhileItIsShown()
    {
        // Each row starts from the state the previous one left. skill01 at 5 keeps out run at 0,
        // but two seconds later it is over and idle shows. Asking for run again at 7 raises its
        // priority, so attack01 at 6 is refused, and death still holds after its three seconds.
        RoleEntityPerformer role = Figure();
        (string Asked, int Priority, double Seconds, string Shown)[] steps =
        [
            ("run", 0, 3, "run"), ("attack01", 0, 0.1, "attack01"), ("skill01", 5, 0.1, "skill01"), ("run", 0, 0.1, "skill01"),
                ("nonsense", 9, 2, "idle"),
            ("run", 0, 0.1, "run"), ("run", 7, 0.1, "run"), ("attack01", 6, 0.1, "run"), ("death", 100, 3, "death"),
                ("victory", 0, 0.1, "death"),
        ];
        foreach ((string asked, int priority, double seconds, string shown) in steps)
        {
            role.PlayAnim(asked, priority);
            Frames(20, seconds / 20);
            // The asked clip stands on both sides so that a failure message names the step.
            Assert.Equal((asked, shown), (asked, role.RoleAnimator!.CurrentState!.Name));
        }
    }

    [Fact]
    public void AClipFillsItsDurationAndTheNextPlaysAtItsOwnPaceAgain()
    {
        RoleEntityPerformer role = Figure();
        // The clip is stretched to 2 seconds and starts at 0.5. Ten frames of 0.05 bring it to
        // 1.0, which is half.
        role.PlayAnim("attack01", 0, duration: 2, curTime: 0.5f);
        Frames(10, 0.05);
        Assert.Equal(0.5f, role.GetAnimNormalizedTime("attack01"), 0.01f);

        role.PlayAnim("attack01", 0);
        // Four frames of a sixteenth of the clip's length make a quarter, provided that the
        // earlier stretching has been undone.
        Frames(4, role.AnimInfo["attack01"]!.ClipLength / 16);
        Assert.Equal(0.25f, role.GetAnimNormalizedTime("attack01"), 0.01f);
    }

    [Fact]
    public void AStrokeFallsWhenItIsAskedFor()
    {
        RoleEntityPerformer role = Figure();
        role.PlayAnim("skill01", 0);
        role.Animation!.LandStroke(mark: 0.65f, seconds: 0.2f, restSeconds: 0);
        float length = role.AnimInfo["skill01"]!.ClipLength;

        // Each round lasts 40 × 0.005 = 0.2 seconds. The first must arrive at the 0.65 mark
        // whatever pace that takes, and the second moves on at normal speed to 0.85.
        foreach (float expected in (float[])[0.65f, 0.85f])
        {
            for (int frame = 0; frame < 40; frame++)
            {
                role.Animation.Update();
                Frames(1, 0.005);
            }

            Assert.Equal(expected, role.GetAnimNormalizedTime("skill01") * length, 0.02f);
        }
    }

    [Fact]
    public void LooksWorkOnOneCopyThatEndsWithItsFigure()
    {
        RoleEntityPerformer role = Figure();
        ModelRenderer figure = role.GetComponent<ModelRenderer>()!;
        RmmChangeShader ghost = new() { ShaderSuffix = "_alpha" }, blink = new() { ShaderSuffix = "_alpha_by_time" };

        // A suffix without a matching shader must not cost a copy, so the shared material stays.
        role.Rmc.AddModify(new RmmChangeShader { ShaderSuffix = "_unknown" });
        Assert.Same(ModelMaterials.Solid, figure.SharedMaterial);
        role.Rmc.ClearModify();
        role.Rmc.AddModify(ghost);
        role.Rmc.AddModify(blink);
        Material copy = figure.SharedMaterial!;
        Assert.EndsWith("_by_time", copy.Shader.Name);

        // A second Init with modifications in force must keep the copy and their order: removing
        // blink uncovers ghost on the same material.
        role.Rmc.Init(role.SceneObject, "Character/");
        role.Rmc.RmvModify(blink);
        Assert.Equal((copy, ModelMaterials.ShaderName + "_alpha"), (figure.SharedMaterial, copy.Shader.Name));
        role.Rmc.RmvModify(ghost);
        // The shared material's own shader is checked too, since changing it would alter the look
        // of each figure using it.
        Assert.Equal((ModelMaterials.Solid, ModelMaterials.ShaderName), (figure.SharedMaterial, ModelMaterials.Solid.Shader.Name));

        role.Rmc.TmpModify(ghost);
        Assert.Same(copy, figure.SharedMaterial);
        role.Rmc.ClearModify();
        Assert.Same(ModelMaterials.Solid, figure.SharedMaterial);

        // The copy belongs to this figure, so it has to be destroyed along with it.
        role.SceneObject.DestroyNow();
        Assert.False(copy.IsAlive);
    }

    /// <summary>
    /// Skin 103 fills the two places with 3 and 1. For skin 3, a_3 is missing and a_0 is tried
    /// next, which makes two look-ups. Skin 0 and a path without places have no different default
    /// to try, so one look-up settles them.
    /// </summary>
    [Theory]
    [InlineData("a_{0}_{1}", 103, "a_3_1", "a_3_1", 1)]
    [InlineData("a_{0}", 3, "a_0", "a_0", 2)]
    [InlineData("a_{0}", 0, "", null, 1)]
    [InlineData("a", 3, "a", "a", 1)]
    [InlineData("a", 3, "", null, 1)]
    public void ASkinFallsBackToTheDefaultAndIsLookedUpOnce(string path, uint skin, string existing, string? expected, int lookUps)
    {
        // Results are remembered statically, so without this a case could be answered from the one
        // before.
        SkinUtility.Clear();
        int asked = 0;

        // The path is resolved twice but asked is not reset, so the count also shows that the
        // answer was remembered, a null included. The comparison with 0 is there to count the
        // call.
        Assert.All([1, 2], _ => Assert.Equal(expected, SkinUtility.Resolve(path, skin, key => ++asked > 0 && key == existing)));
        Assert.Equal(lookUps, asked);
        AcceptErrors("no asset for the key");
    }

    [Fact]
    public void AnAnimatorSleepsAfterItsClipAndIsWokenByTheNextOrder()
    {
        Animator animator = Figure().RoleAnimator!;
        AnimatorUtil.DoPlay(animator, "idle");
        // Idle loops, so the animator must still be running after 10 seconds.
        Frames(100, 0.1);
        Assert.True(animator.Enabled);

        AnimatorUtil.DoPlay(animator, "death");
        // The death clip is still running at 1.4 seconds and has ended by 1.8, when the animator
        // goes to sleep. An unknown parameter logs an error and must not wake it.
        Frames(14, 0.1);
        Assert.True(animator.Enabled);
        Frames(4, 0.1);
        AnimatorUtil.DoSetBool(animator, "nonsense", true);
        Assert.False(animator.Enabled);
        Assert.EndsWith("nonsense", Assert.Single(Errors));

        AnimatorUtil.DoSetBool(animator, "run", true);
        Assert.True(animator.Enabled);
    }

    [Fact]
    public void AReversedClipRunsFromItsEndAndCallsBackAtItsStart()
    {
        Animator animator = new SceneObject("Widget").AddComponent<Animator>();
        // A clip of one second that does not loop, with its speed taken from the parameter Spedd,
        // through which it can be run backwards.
        animator.Controller = new AnimatorController(
            [new("open", new TrackClip("open", 1, false, [], []), SpeedParameter: "Spedd")],
            [new("Spedd", AnimatorParameterKind.Float, 1)], []);
        AnimationReversePlay reverse = animator.SceneObject.AddComponent<AnimationReversePlay>();
        (reverse.Animator, int calls) = (animator, 0);

        reverse.ReversePlay(() => calls++);
        // 0.75 seconds back from the end leaves 0.25, with no callback yet. The next half second
        // passes the start, where the callback must come once and not on each later frame.
        Frames(15, 0.05);
        Assert.Equal((0, 0.25), (calls, Math.Round(animator.NormalizedTime, 2)));
        Frames(10, 0.05);
        Assert.Equal(1, calls);
    }

    private static RoleEntityPerformer Figure() => GameObjectPoolMgr.Alloc(Acorn)!.GetComponent<RoleEntityPerformer>()!;
}
