/*
 * Checks the flat Fsm and the StackFsm, which also remembers earlier states for GoBack. With
 * registers four Recorder states that write into the shared list _calls: + for entering, ~ for
 * refreshing and - for leaving, followed by the name and, except on leaving, the argument. Most
 * tests drive a machine and then compare the whole list, so the order of calls matters too. The
 * singleton test uses HomePage instead, found through PageAttribute.
 */
namespace Vexmoor.Core.Tests;

public class StateMachineTests
{
    private readonly List<string> _calls = [];

    /// <summary>
    /// Entering A again removes the old A and the M below it, so the history is B, then A. Going
    /// back gives B with its argument b, then M, the state named in the constructor, as the history
    /// is empty. The third GoBack returns true without a callback, because M is already current.
    /// </summary>
    [Fact]
    public void EnteringAnEarlierPageDropsItAndAllOlderOnes()
    {
        StackFsm pages = With(new StackFsm("M"));
        pages.EnterState("M");
        pages.EnterState("A", "a");
        pages.EnterState("B", "b");
        pages.EnterState("A", "c");
        Assert.Equal("B", pages.LastStateName);
        pages.GoBack();
        pages.GoBack();
        Assert.True(pages.GoBack());
        AssertCalls("+M -M +Aa -A +Bb -B +Ac -A +Bb -B +M");
    }

    [Fact]
    public void GoingBackSkipsPagesThatDoNotAllowIt()
    {
        StackFsm pages = With(new StackFsm());
        State(pages, "B").CanGoBack = false;
        Array.ForEach(["A", "B", "C"], name => pages.EnterState(name));
        Assert.True(pages.GoBack());
        // Nothing lies below A and this machine was built without a named state, so it stays in A.
        Assert.False(pages.GoBack());
        AssertCalls("+A -A +B -B +C -C +A");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ArgumentsCompareByIdentity(bool stack)
    {
        FsmBase machine = Machine(stack);
        // Boxed once, so the second call passes the same object and does nothing; the literal 1 is
        // boxed anew and causes a refresh.
        object tab = 1;
        machine.EnterState("A", tab);
        machine.EnterState("A", tab);
        machine.EnterState("A", 1);
        machine.LeaveCurrentState();
        AssertCalls("+A1 ~A1 -A");
    }

    [Theory]
    [InlineData(false, "+A -A +C")]
    [InlineData(true, "+A -A +B -B +C")]
    public void ARequestWhileLeavingSkipsTheStateBetweenOnlyInTheFlatMachine(bool stack, string expected)
    {
        FsmBase machine = Machine(stack);
        // The stack machine enters B first and then C, while the flat one drops B for the newer
        // request.
        State(machine, "A").Leaving = () => machine.EnterState("C");
        machine.EnterState("A");
        machine.EnterState("B");
        AssertCalls(expected);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FailingCallbacksAndUnknownNamesAreLoggedAndNothingSticks(bool stack)
    {
        FsmBase machine = Machine(stack);
        State(machine, "A").Entering = State(machine, "A").Leaving = () => throw new InvalidOperationException();
        using var log = new LogCapture();
        machine.EnterState("A");
        machine.EnterState("Nowhere");
        // The failed enter callback does not spare A its leave callback, and the machine still
        // accepts B afterwards.
        Assert.Null(machine.CurrentState);
        machine.EnterState("B");

        AssertCalls("+A -A +B");
        Assert.Equal([LogType.Exception, LogType.Exception, LogType.Error], log.Entries.Select(entry => entry.Type));
    }

    [Fact]
    public void TheChangeCallbackHearsOfAChangeAsAWholeAndMayStartAnother()
    {
        StackFsm pages = With(new StackFsm());
        State(pages, "A").Entering = () => pages.EnterState("B");
        // The callback runs after A has passed on to B, so it hears of one change, from no state
        // to B. Its request for C brings a second call, where entering C again with the same null
        // argument does nothing and ends the chain.
        pages.StateChangeCallback = (from, to) =>
        {
            _calls.Add($"{from}>{to}");
            pages.EnterState("C");
        };
        pages.EnterState("A");
        AssertCalls("+A -A +B >B -B +C B>C");
    }

    [Fact]
    public void ANewerMachineTakesTheSingletonStatesOver()
    {
        var older = Fsm.CreateSingleton<PageAttribute>();
        older.EnterState(HomePage.Name);
        Assert.True(HomePage.IsInstanceActive);

        var newer = StackFsm.CreateSingleton<PageAttribute>();
        Assert.Same(HomePage.Instance, newer.GetState<HomePage>());
        Assert.False(HomePage.IsInstanceActive);
        // One set-up for both machines shows that the second reuses the object; Create makes
        // states of its own.
        Assert.Equal(1, HomePage.Instance.SetUps);
        Assert.NotSame(HomePage.Instance, Assert.Single(Fsm.Create<PageAttribute>().AllStates));
    }

    private static Recorder State(FsmBase machine, string name) => (Recorder)machine.GetState(name)!;

    private FsmBase Machine(bool stack) => With<FsmBase>(stack ? new StackFsm() : new Fsm());

    private T With<T>(T machine) where T : FsmBase
    {
        Array.ForEach(["M", "A", "B", "C"], name => machine.RegisterState(new Recorder(name, _calls)));
        return machine;
    }

    private void AssertCalls(string expected) => Assert.Equal(expected, string.Join(' ', _calls));

    public class PageAttribute : TypeRegisterAttribute;

    [Page]
    public abstract class Page<T> : SingletonFsmState<T> where T : Page<T>, new()
    {
        public int SetUps { get; private set; }

        public override void Initialize() => SetUps++;

        public override void OnEnterState(object? arg)
        {
        }

        public override void OnLeaveState()
        {
        }
    }

    public class HomePage : Page<HomePage>;

    private sealed class Recorder(string name, List<string> calls) : IFsmState
    {
        public string StateName => name;

        public IFsm? ParentFsm { get; set; }

        public bool CanGoBack { get; set; } = true;

        public Action? Entering { get; set; }

        public Action? Leaving { get; set; }

        public void OnEnterState(object? arg)
        {
            // Noted before the action runs, so the calls that the action causes follow in the
            // list.
            calls.Add($"+{name}{arg}");
            Entering?.Invoke();
        }

        public void OnRefreshState(object? arg) => calls.Add($"~{name}{arg}");

        public void OnLeaveState()
        {
            calls.Add($"-{name}");
            Leaving?.Invoke();
        }
    }
}
