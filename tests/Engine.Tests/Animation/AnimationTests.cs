/*
 * Checks keyframed states, fades and events of an Animator, and tweens, by stepping frames and
 * comparing the values they leave behind. One Sample component on the object "door" is the thing
 * moved: the tracks write its Level, and tests that need an animator add one through Animate.
 * Event names and tween callbacks go into the inherited call list, which TakeCalls returns as one
 * space-separated string.
 */
namespace Vexmoor.Engine.Tests;

public sealed class AnimationTests : SceneTest
{
    /// <summary>
    /// Shut is listed first and is the state a fresh start enters. Its event at 0.25 comes once per
    /// one-second round, and the transition back from Opening has no trigger, so it waits for that
    /// state's end.
    /// </summary>
    private const string Door = """
        <Controller>
          <Trigger name="Open"/>
          <State name="Shut" length="1" loop="true"><Track target="#.level" value="0"/><Event time="0.25" name="tick"/></State>
          <State name="Opening">
            <Track target="#.level"><Key time="0" value="10"/><Key time="0.4" value="14" ease="Linear"/></Track>
          </State>
          <Transition from="Shut" to="Opening" when="Open" seconds="0.2"/>
          <Transition from="Opening" to="Shut"/>
        </Controller>
        """;

    private readonly Sample _door;

    public AnimationTests() => _door = new SceneObject("door").AddComponent<Sample>();

    [Fact]
    public void ATriggerFadesIntoAStateOnceAndItsEndLeadsBack()
    {
        Animator animator = Animate();
        animator.SetTrigger("Open");
        var levels = new List<float>();
        for (int i = 0; i < 6; i++)
        {
            Frames(seconds: 0.125);
            levels.Add(MathF.Round(_door.Level, 2));
        }
        // After 0.125 s Opening has reached 10 + 4 × 0.125 / 0.4 = 11.25 and the 0.2 s fade stands
        // at 0.625, so 0 and 11.25 mix to 7.03. The last key holds 14 at 0.5 s, and the next frame
        // is back in Shut.
        Assert.Equal([7.03f, 12.5f, 13.75f, 14f, 0f, 0f], levels);
    }

    [Fact]
    public void ALoopRaisesItsEventEachRoundAndReactivationStartsAfresh()
    {
        Animator animator = Animate();
        animator.OnEvent.Add(Calls.Add);
        Frames(25);
        // Twenty-five frames of 0.1 s make 2.5 rounds, which pass 0.25, 1.25 and 2.25.
        Assert.Equal(("tick tick tick", 2.5f), (TakeCalls(), MathF.Round(animator.NormalizedTime, 3)));

        animator.Play("Opening");
        _door.SceneObject.SetActive(false);
        // A trigger set while the object is inactive must not survive activation, or the next
        // frame would lead from Shut to Opening.
        animator.SetTrigger("Open");
        _door.SceneObject.SetActive(true);
        Frames();
        Assert.Equal("Shut", animator.CurrentState!.Name);
    }

    [Fact]
    public void WhatIsShownAfterAFramesAnimationIsNotDrawnAsItWasLeft()
    {
        Animator animator = Animate();
        animator.Play("Opening", normalizedTime: 1);
        Frames();
        _door.SceneObject.SetActive(false);
        _door.SceneObject.SetActive(true);
        // No frame runs between activation and this check, so activating must itself write the
        // first state's value. Play below has to do the same.
        Assert.Equal(0, _door.Level);

        animator.Play("Opening");
        Assert.Equal(10, _door.Level);
    }

    [Theory]
    [InlineData(LoopKind.Restart, "0 5 0 5 10 done")]
    [InlineData(LoopKind.Yoyo, "0 5 10 5 0 done")]
    [InlineData(LoopKind.Incremental, "0 5 10 15 20 done")]
    public void ATweenWaitsLoopsAndEndsExactly(LoopKind kind, string expected)
    {
        Tween.To(_door, () => 0, value => Calls.Add($"{value}"), 10, 0.5f)
            .SetEase(Ease.Linear).SetDelay(0.5f).SetLoops(2, kind).OnComplete(() => Calls.Add("done"));
        // The delay ends at 0.5 s and two loops of 0.5 s end at 1.5 s, the sixth frame. The other
        // three show that nothing is called after completion.
        Frames(9, 0.25);
        Assert.Equal(expected, TakeCalls());
    }

    [Fact]
    public void KilledAndOrphanedTweensCallNothingButOneWithoutLengthDoes()
    {
        Transform doomed = new SceneObject("doomed").Transform;
        _door.Transform.TweenLocalX(5f, 0.1f).OnComplete(() => Calls.Add("killed"));
        doomed.TweenLocalX(5f, 0.1f).OnComplete(() => Calls.Add("orphan"));
        Tween.KillAll(_door.SceneObject);
        doomed.SceneObject.DestroyNow();
        _door.Transform.TweenLocalY(2f, 0f).OnComplete(() => Calls.Add("instant"));
        Frames(3);
        Assert.Equal(("instant", new Vector3(0, 2, 0)), (TakeCalls(), _door.Transform.LocalPosition));
    }

    private Animator Animate()
    {
        Animator animator = _door.SceneObject.AddComponent<Animator>();
        // The reader reports problems through this callback, so a mistake in the markup fails the
        // test at once.
        animator.Controller = new ControllerReader((_, message) => Assert.Fail(message)).Read(MarkupXml.Parse(Door));
        return animator;
    }
}
