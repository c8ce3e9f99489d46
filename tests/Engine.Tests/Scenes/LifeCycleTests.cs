/*
 * Checks the order of component hooks, scene loading, transforms and ray casts. Most tests act on
 * probes, which write each hook to a shared list, and compare TakeCalls with the exact sequence.
 * TakeCalls also empties the list, so each check covers only what happened since the last one.
 */
namespace Vexmoor.Engine.Tests;

public sealed class LifeCycleTests : SceneTest
{
    [Fact]
    public void HooksFollowTheHierarchyAndParentsComeFirst()
    {
        Probe parent = Make("a");
        parent.SceneObject.SetActive(false);
        // A child made under an inactive parent gets no hooks, not even create, until the parent
        // is switched on.
        Probe child = Make("b", parent);
        Assert.Equal("a.create a.enable a.disable", TakeCalls());

        parent.SceneObject.SetActive(true);
        Assert.Equal("a.enable b.create b.enable", TakeCalls());

        parent.SceneObject.DestroyNow();
        Assert.Equal("a.disable a.destroy b.disable b.destroy", TakeCalls());
        Assert.False(child.IsAlive || child.Transform.IsAlive || child.SceneObject.IsAlive);
    }

    [Fact]
    public void ADoomedObjectWorksUntilTheEndOfTheFrame()
    {
        Probe probe = Make("a");
        // Destroy, unlike DestroyNow, waits for the end of the frame, so the late update still
        // runs.
        probe.Reaction = hook => (hook == "update" ? probe.SceneObject : null)?.Destroy();
        TakeCalls();
        Frames();
        Assert.Equal("a.start a.update a.late a.disable a.destroy", TakeCalls());
        Assert.Null(SceneObject.Find("a"));
    }

    [Fact]
    public void HooksMayDestroyUpwardsAndSwitchThemselvesBack()
    {
        Probe parent = Make("a"), child = Make("b", parent), stubborn = Make("c");
        // The child destroys its parent while being destroyed itself, and must not get its own
        // hooks a second time.
        child.Reaction = hook => (hook == "destroy" ? parent.SceneObject : null)?.DestroyNow();
        // Switching on inside the disable hook nests an enable. The call made from that enable
        // finds the object active and does nothing, which ends the recursion.
        stubborn.Reaction = _ => stubborn.SceneObject.SetActive(true);
        TakeCalls();

        child.SceneObject.DestroyNow();
        stubborn.SceneObject.SetActive(false);
        Assert.Equal("b.disable b.destroy a.disable a.destroy c.disable c.enable", TakeCalls());
        Assert.True(stubborn.IsActiveAndEnabled);
    }

    [Fact]
    public void UpdatesKeepCreationOrderSurviveAFailureAndNewcomersWaitAFrame()
    {
        Probe first = Make("a"), second = Make("b");
        Frames();
        // Being off for a frame must not move a behind b in the update order.
        first.Enabled = false;
        Frames();
        first.Enabled = true;
        first.Reaction = _ =>
        {
            // Clearing the reaction first makes it run once, before the exception leaves the hook.
            first.Reaction = null;
            Make("c");
            throw new InvalidOperationException();
        };
        TakeCalls();

        Frames();
        // The newcomer starts and gets its late update in this frame, and only its update waits
        // for the next.
        Assert.Equal("a.update c.create c.enable b.update c.start a.late b.late c.late", TakeCalls());
        Assert.Equal(LogType.Exception, Assert.Single(Logged.Entries).Type);
    }

    [Fact]
    public void ASingleSceneReplacesAllButPersistentObjects()
    {
        Make("old");
        Make("kept").SceneObject.MoveToScene(Scene.Persistent);
        var town = new Template(MarkupXml.Parse("<Node><Probe name='new'/></Node>"));
        SceneLoad load = Scene.LoadAsync("Town", town.Prototype, SceneMode.Single);
        // The load is held back here, so a frame passes without it finishing or replacing
        // anything.
        load.AllowActivation = false;
        Frames();
        Assert.False(load.IsDone);

        load.AllowActivation = true;
        Frames();
        Assert.Null(SceneObject.Find("old"));
        Assert.NotNull(SceneObject.Find("kept"));
        Assert.Same(Scene.Find("Town"), SceneObject.Find("new")?.Scene);
    }

    [Fact]
    public void ReparentingKeepsEitherTheWorldOrTheLocalPlace()
    {
        Transform parent = Make("a").Transform, child = Make("b").Transform;
        parent.LocalPosition = new Vector3(1, 0, 0);
        parent.LocalEulerAngles = new Vector3(0, 90, 0);
        parent.LocalScale = new Vector3(2);
        child.LocalPosition = new Vector3(0, 0, 1);

        child.SetParent(parent);
        // The local (0, 0, 1) is doubled to (0, 0, 2), turned by 90 degrees to (2, 0, 0) and moved
        // by 1 to (3, 0, 0). Without keepWorld the local values stay and the world place changes.
        Assert.Equal(0f, Vector3.Distance(new Vector3(3, 0, 0), child.Position), 4);
        child.SetParent(null, keepWorld: true);
        // This time the world place, direction and scale become the local ones.
        Assert.Equal(0f, Vector3.Distance(new Vector3(3, 0, 0), child.LocalPosition) + Vector3.Distance(Vector3.UnitX, child.Forward), 4);
        Assert.Equal(new Vector3(2), child.LocalScale);
    }

    /// <summary>
    /// 350 must not come back as -10. At x 90 the other two angles turn about the same axis, so the
    /// split between them has to be chosen.
    /// </summary>
    [Theory]
    [InlineData(10, 200, 300)]
    [InlineData(350, 0, 45)]
    [InlineData(90, 30, 0)]
    public void AnglesComeBackAsTheyWentIn(float x, float y, float z) =>
        Assert.Equal(0f, Vector3.Distance(new Vector3(x, y, z), Quaternion.Euler(x, y, z).EulerAngles), 1);

    [Fact]
    public void RaysHitFlatBoxesAndCapsulesNearestFirstWithinTheMask()
    {
        BoxCollider floor = Make("floor").SceneObject.AddComponent<BoxCollider>();
        floor.Size = new Vector3(1, 0, 1);
        CapsuleCollider piece = Make("piece").SceneObject.AddComponent<CapsuleCollider>();
        piece.Height = 2f;
        piece.Center = Vector3.UnitY;
        piece.SceneObject.Layer = Layers.Hidden;
        var down = new Ray(new Vector3(0, 5, 0), -Vector3.UnitY);
        var hits = new RaycastHit[4];

        // The capsule is 2 high around y 1, so its top is at 2 and the ray from y 5 meets it after
        // 3. The flat floor at 0 follows after 5.
        Assert.Equal([("piece", 3f), ("floor", 5f)], hits[..Collider.Raycast(down, hits)].Select(hit => (hit.Collider.Name, hit.Distance)));
        Assert.Equal(1, Collider.Raycast(down, hits, 1 << Layers.Default));
        // The floor now spans x 0.5 to 1.5, and the ray at x 0 misses it.
        floor.Transform.LocalPosition = Vector3.UnitX;
        Assert.Equal(0, Collider.Raycast(down, hits, 1 << Layers.Default));
    }
}
