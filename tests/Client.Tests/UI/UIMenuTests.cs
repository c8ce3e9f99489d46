/*
 * Tests the life cycle of UIMenu windows and the popup stack. ProbeWindow notes its hooks in the
 * static list Calls and, when Reaction names the current hook, runs the given act inside it. This
 * lets UIMenuTests close, destroy or reopen a window from within its own events and then compare
 * the notes with what is still open. Both static members outlive a window, so the constructor
 * resets them for each test. Popup has canvases but no behaviour, which leaves the numbering of
 * the stack to be tested alone.
 */
namespace Vexmoor.Client.Tests;

/// <summary>Notes its hooks, and can be told to do something in one of them, once.</summary>
[ResourceConfig("Gallery/Stage", false)]
public sealed class ProbeWindow : UIMenu<ProbeWindow>, IUpdate
{
    public static List<string> Calls { get; } = [];

    public static (string Hook, Action Act)? Reaction { get; set; }

    public void Update() => Note("update");

    public void Clicked() => Note("click");

    protected override void OnInitialize()
    {
        (IsPopup, CanvasList) = (true, [GetComponent<Canvas>()]);
        // Clicked needs a button to raise it. It is wired before the note, because the act that
        // the note may run can already end the window.
        GetComponentInChildren<Image>()!.SceneObject.AddComponent<Button>().OnClick.Add(Clicked);
        Note("initialize");
    }

    protected override void OnVisable() => Note("visible");

    protected override void OnInvisable() => Note("invisible");

    protected override void OnUninitialize() => Note("uninitialize");

    private static void Note(string hook)
    {
        Calls.Add(hook);
        if (Reaction is not { } reaction || reaction.Hook != hook)
        {
            return;
        }

        // Cleared before the act runs, because an act can raise the same hook again: reopening in
        // initialize would otherwise reopen without end.
        Reaction = null;
        reaction.Act();
    }
}

public sealed class UIMenuTests : WindowTest
{
    private static readonly Dictionary<string, Action> Acts = new()
    {
        ["close"] = () => ProbeWindow.Instance.Close(),
        ["close all"] = UIMenuManager.CloseAll,
        ["destroy"] = () => ProbeWindow.Instance.SceneObject.Destroy(),
        ["reopen"] = () =>
        {
            ProbeWindow.Instance.Close();
            ProbeWindow.ShowPopup();
        },
        ["hide and show"] = () =>
        {
            ProbeWindow.IsVisable = false;
            ProbeWindow.IsVisable = true;
        },
    };

    public UIMenuTests()
    {
        ProbeWindow.Calls.Clear();
        ProbeWindow.Reaction = null;
    }

    public static IEnumerable<object[]> EveryActInEveryEvent =>
        from hook in new[] { "initialize", "visible", "update", "click", "invisible", "uninitialize" }
        from act in Acts.Keys
        select new[] { hook, act };

    [Fact]
    public void HidingKeepsTheWindowAndClosingAllEndsItEvenSo()
    {
        // Hiding a window that has not been shown must not create one.
        ProbeWindow.IsVisable = false;
        Assert.False(ProbeWindow.HasInstance);

        ProbeWindow.IsVisable = true;
        ProbeWindow.IsVisable = false;
        Assert.False(UIPopupManager.Instance.HasPopup);
        ProbeWindow.ShowPopup();
        ProbeWindow.IsVisable = false;
        UIMenuManager.CloseAll();

        Assert.Equal("initialize visible invisible visible invisible uninitialize", string.Join(' ', ProbeWindow.Calls));
    }

    [Theory]
    [MemberData(nameof(EveryActInEveryEvent))]
    public void AWindowMayEndOrRenewItselfInItsOwnEvents(string hook, string act)
    {
        ProbeWindow.Reaction = (hook, Acts[act]);
        ProbeWindow.ShowPopup();
        if (hook == "click")
        {
            Click(ProbeWindow.Instance);
        }

        // Nothing so far makes these two hooks run, so the window is closed from outside and the
        // act happens in the midst of that closing.
        if (hook is "invisible" or "uninitialize")
        {
            ProbeWindow.Instance.Close();
        }

        Frames(2);

        int open = act is "reopen" or "hide and show" ? 1 : 0;
        int Count(string call) => ProbeWindow.Calls.Count(noted => noted == call);
        // Reaction is cleared only when its hook is reached, so null proves that the act really
        // ran.
        Assert.Null(ProbeWindow.Reaction);
        Assert.Equal((open == 1, open == 1), (ProbeWindow.HasInstance, ProbeWindow.IsVisable));
        Assert.Equal((open, open), (Count("initialize") - Count("uninitialize"), Count("visible") - Count("invisible")));
        Assert.Equal(open, UIPopupManager.Instance.PopupList.Count);
        Assert.Equal(open, Scene.Loaded.SelectMany(scene => scene.Roots).Sum(root => root.GetComponentsInChildren<Canvas>(true).Count));
    }

    [Fact]
    public void PopupsAreNumberedFromTheTopOfTheStack()
    {
        // Each argument is one canvas slot: true fills it, false leaves it null.
        Popup a = new(true), b = new(true), c = new(true), d = new(true, false), e = new(false, true);
        UIPopupManager stack = UIPopupManager.Instance;
        Array.ForEach([a, b, c], stack.AddPopup);
        Assert.Equal((1000, 1001, 1002), (a.Order, b.Order, c.Order));

        stack.PushToFront(a);
        stack.RemovePopup(c);
        Array.ForEach([d, e], stack.AddPopup);

        // A popup is numbered one above the top and the others keep their numbers: a goes from
        // 1000 to 1003, and c still has 1002 after its removal. Empty slots use up numbers too: d
        // takes 1004 and 1005, so the filled second slot of e gets 1007.
        Assert.Equal((1001, 1002, 1003, 1004, 1007), (b.Order, c.Order, a.Order, d.Order, e.Order));
        Assert.Equal(-1007, e.CanvasList[1]!.PlaneDistance);
    }

    [Fact]
    public void WaitingActionsRunInOrderWhileNoPopupIsOpen()
    {
        List<int> done = [];
        // The first action opens a popup itself, which holds back the two after it.
        UIPopupManager.Instance.WaitAllPopupClose(ProbeWindow.ShowPopup);
        UIPopupManager.Instance.WaitAllPopupClose(() => done.Add(1));
        UIPopupManager.Instance.WaitAllPopupClose(() => done.Add(2));
        Frames(2);
        Assert.Empty(done);

        ProbeWindow.IsVisable = false;
        // The window is already hidden, but two actions still wait, and HasPopup stays true until
        // they have run.
        Assert.True(UIPopupManager.Instance.HasPopup);
        Frames();
        Assert.Equal([1, 2], done);
    }

    private sealed class Popup(params bool[] slots) : IUIMenu
    {
        public bool IsPopup => true;

        public Canvas?[] CanvasList { get; } =
        [
            .. slots.Select(isFilled => isFilled ? SceneObject.CreateRect("Popup").AddComponent<Canvas>() : null),
        ];

        public int Order => CanvasList.OfType<Canvas>().First().SortingOrder;

        public void Close()
        {
        }
    }
}
