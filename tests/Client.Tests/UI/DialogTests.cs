/*
 * Checks that popups, toasts and the screen lock answer exactly when they should and pass the back
 * key to the right listener. Answers are collected in _answers through the callbacks, so a
 * missing, doubled or misplaced answer shows as a different list. The popups are reached through
 * static members and single instances, which is why several tests close or reset them before they
 * look at what lies behind. Ends and End belong together: the first names the ways to close a
 * question with the answer due, the second carries them out.
 */
namespace Vexmoor.Client.Tests;

public sealed class DialogTests : WindowTest
{
    private readonly List<ButtonType> _answers = [];

    public static TheoryData<string, ButtonType> Ends => new()
    {
        { "first", ButtonType.Yes }, { "second", ButtonType.No }, { "escape", ButtonType.None },
        { "code", ButtonType.Cancel }, { "close all", ButtonType.None }, { "hide", ButtonType.None },
    };

    private static UIPopupDialog Dialog => UIPopupDialog.Instance;

    [Theory]
    [MemberData(nameof(Ends))]
    public void AQuestionIsAnsweredOnceHoweverItEnds(string end, ButtonType answer)
    {
        UIPopupDialog.OpenYesNo(null, "Leave?", _answers.Add);
        Assert.Equal(("Please note", "Yes", "No"), (Dialog.Title.Value, Dialog.Btn1Text.Value, Dialog.Btn2Text.Value));

        End(end);
        // Hiding alone keeps the instance, the other ends destroy it. CloseAll then removes the
        // hidden one and must not answer a second time.
        Assert.Equal(end == "hide", UIPopupDialog.HasInstance);
        UIMenuManager.CloseAll();

        Assert.Equal([answer], _answers);
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void AnAnswerMayPutTheNextQuestion(string end, ButtonType answer)
    {
        // The second question is opened from within the first one's callback, while the first is
        // still closing, and must survive that closing. Its message is the first answer, which
        // makes the order visible.
        UIPopupDialog.OpenYesNo("First", "", first => UIPopupDialog.Open1("Second", $"{first}", callback: _answers.Add));

        End(end);
        // This method group makes a new delegate, which still equals the waiting one because
        // target and method are the same.
        Assert.True(UIPopupDialog.IsWaitingCallback(_answers.Add));
        Assert.Equal(($"{answer}", false), (Dialog.Msg.Value, Dialog.Btn2.SceneObject.ActiveSelf));
        Escape();

        Assert.Equal([ButtonType.None], _answers);
        Assert.False(UIPopupDialog.HasInstance || UIPopupManager.Instance.HasPopup);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void EscapeDoesNotReachTheScreenBehindTheLockOrACountdown(bool isLock)
    {
        UIRanking.ShowUI();
        if (isLock)
        {
            UIScreenLock.Add(this);
        }
        else
        {
            UIPopupTimeDialog.Open("Closed", "{0}", endTime: 0, "Wait");
        }

        Escape();
        Assert.True(UIRanking.IsVisable);

        // Both ways of blocking are undone in either case, so that the same Escape which had no
        // effect before now closes the ranking.
        UIScreenLock.Reset();
        UIPopupTimeDialog.DestroyInstance();
        Escape();
        Assert.False(UIRanking.HasInstance);
    }

    [Fact]
    public void ANewQuestionReplacesTheOpenOneAndItsRoom()
    {
        float Room() => Dialog.Msg.GetComponent<LayoutElement>()!.MinHeight;

        // The element is added before the first question opens, since Room reads the height which
        // that opening sets.
        UIPopupDialog.Instance.Msg.SceneObject.AddComponent<LayoutElement>();
        UIPopupDialog.Open1("", string.Join(' ', Enumerable.Repeat("lantern", 120)), callback: _answers.Add);
        // Read before any frame has run: the room must already fit the text when Open1 returns,
        // and the layout afterwards only confirms it.
        float first = Room();
        Frames();
        Assert.Equal(MathF.Ceiling(Dialog.Msg.PreferredHeight), first);

        UIPopupDialog.Open1("", "Short");
        // A short text gets 200, or 56 when a second message needs space below it. The long
        // question's height must not linger.
        Assert.Equal(200, Room());
        UIPopupDialog.Open1("", "Short", msg2: "More");
        Assert.Equal(56, Room());
        Escape();
        Assert.Empty(_answers);
    }

    [Fact]
    public void OnlyTheNewestListenerGetsTheBackKey()
    {
        Show("""<Button name="Back" interactable="false"><With.UIEscapeKeyAction/></Button>""");
        Find<Button>("Back").OnClick.Add(() => _answers.Add(ButtonType.Button2));
        UIPopupDialog.Open1("", "", callback: _answers.Add);

        // The first Escape goes to the dialog as the newer listener, the second to the button,
        // although that is not interactable. Once the button is hidden, the third reaches nobody.
        Escape();
        Escape();
        Find<Button>("Back").SceneObject.SetActive(false);
        Escape();

        Assert.Equal([ButtonType.None, ButtonType.Button2], _answers);
    }

    [Theory]
    [InlineData(27 * 3600, "1 d")]
    [InlineData(2 * 3600 + 5 * 60 + 50, "2 h 5 min")]
    [InlineData(-70, "0 s")]
    public void TheCountdownFollowsTheServersClockInItsLargestUnits(int secondsLeft, string shown)
    {
        const long End = 1_900_000_000;
        // The dialog opens with more than four days left and the server's clock is then moved, so
        // a countdown that ran on from its opening would show the wrong time.
        Util.SetSvrUtcTime(End - 400_000);
        UIPopupTimeDialog.Open(null, "{0}", End, "Wait", _answers.Add);
        Util.SetSvrUtcTime(End - secondsLeft);
        FrameLoop.Advance(0.25);
        Escape();

        // Escape has not closed the countdown. With 7550 seconds left it shows "2 h 5 min" and
        // drops the 50 seconds; a time already past stays at zero.
        Assert.Equal(shown, UIPopupTimeDialog.Instance.Msg.Value.Replace('\u00A0', ' ').Trim());
        Click(UIPopupTimeDialog.Instance.Btn1);
        Assert.Equal([ButtonType.Ok], _answers);
    }

    [Fact]
    public void ARatingThatIsDeclinedIsNotAskedForAgain()
    {
        UIPopupRating.Show(() => _answers.Add(ButtonType.None));
        Escape();
        // The values are loaded again before the check, so the 1 must have been stored and not
        // just set.
        Preferences.Reload();
        Assert.Equal((1, false, 1), (_answers.Count, UIPopupRating.HasInstance, Preferences.GetInt("Rating")));
    }

    [Fact]
    public void ASecondToastStartsTheTimeAnewWithoutABlinkEvenWhileTheFirstFades()
    {
        UIPopupTips.Show("First");
        FrameLoop.Advance(2.3);
        UIPopupTips.Show(new string('w', 120));
        Assert.Equal(1100, UIPopupTips.Instance.LE.PreferredWidth);
        // The first toast is half faded at 2.3 seconds, and the second takes over at that alpha
        // instead of jumping to 0 or 1.
        Assert.InRange(UIPopupTips.Instance.Group.Alpha, 0.1f, 0.9f);

        FrameLoop.Advance(1.95);
        Assert.Equal(1, UIPopupTips.Instance.Group.Alpha);
        FrameLoop.Advance(0.6);
        Assert.False(UIPopupTips.HasInstance);

        UIPopupTips.Show("Tap me");
        Click(UIPopupTips.Instance.Msg);
        Assert.False(UIPopupTips.HasInstance);
    }

    [Fact]
    public void TheLockSwallowsClicksUntilItsLastKeyIsGone()
    {
        UIPopupDialog.Open1("", "", callback: _answers.Add);
        UIScreenLock.Add("login");
        UIScreenLock.Add("shop", timeOut: 5, bShow: false);
        // "shop" was added with bShow false and does not pass Check, yet it goes on blocking
        // clicks once "login" is gone.
        Assert.Equal((true, false), (UIScreenLock.Check("login"), UIScreenLock.Check("shop")));

        UIScreenLock.Remove("login");
        Time.Scale = 0;
        FrameLoop.Advance(4.8);
        // Driver.Tap throws when something covers its target, so the tap on the locked button has
        // to skip that check.
        Driver.TapAnyway(Dialog.Btn1);
        Assert.Empty(_answers);

        FrameLoop.Advance(0.2);
        UIScreenLock.Remove("shop");
        Assert.False(UIScreenLock.HasInstance);
        Click(Dialog.Btn1);
        Assert.Equal([ButtonType.Ok], _answers);
    }

    [Fact]
    public void EnterGivesTheFirstAnswerToTheTopmostDialogOnly()
    {
        UIPopupTimeDialog.Open(null, "", 0, "Wait", _ => _answers.Add(ButtonType.None));
        UIPopupDialog.OpenYesNo(null, "", _answers.Add);
        FrameLoop.Advance(0.3);
        Do(InputEvent.KeyDown(Key.Enter), InputEvent.KeyUp(Key.Enter));
        // The countdown's callback would add None, so a single Yes proves that Enter did not reach
        // the dialog beneath.
        Assert.Equal([ButtonType.Yes], _answers);
    }

    [Fact]
    public void ATimedKeyEndsByItselfButAnUntimedOneStays()
    {
        UIScreenLock.Add("a", timeOut: 1);
        FrameLoop.Advance(1.1);
        Assert.False(UIScreenLock.HasInstance);

        UIScreenLock.Add("a", timeOut: 1);
        // Adding the same key again without a time replaces the limit of one second.
        UIScreenLock.Add("a");
        FrameLoop.Advance(1.1);
        Assert.True(UIScreenLock.IsVisable);
    }

    private void End(string how)
    {
        switch (how)
        {
            case "first": Click(Dialog.Btn1); break;
            case "second": Click(Dialog.Btn2); break;
            case "escape": Escape(); break;
            case "code": UIPopupDialog.Close(ButtonType.Cancel); break;
            case "close all": UIMenuManager.CloseAll(); break;
            case "hide": UIPopupDialog.IsVisable = false; break;
        }
    }
}
