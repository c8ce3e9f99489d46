/*
 * Checks where tips and small question windows stand, and when they go. IconAt puts a piece's icon
 * on a page of its own, with positions counted from the middle, the tests open tips on that icon,
 * and AssertOnScreen checks that a tip stays within the page. Bubble tips are placed as frames
 * run, so those tests let some pass before they measure.
 */
namespace Vexmoor.Client.Tests;

public class TipTests : ClientTest
{
    /// <summary>
    /// xUnit creates the class anew for each test, so each gets an empty page.
    /// </summary>
    private readonly Transform _page = SceneObject.CreateRect("Page").AddComponent<Canvas>().Transform;

    /// <summary>
    /// Gives a new card at each read, all with the same Res; two reads are not the same object.
    /// </summary>
    private static ChessmanCardData Card => new() { Res = ChessmanCardResManager.Instance.GetResByCardId(103, 2)! };

    /// <summary>
    /// The tip goes towards the middle and stands 70 from the icon along one axis: below an icon
    /// high up (200 to 130), to the left of one far right (400 to 330), and above one in the
    /// centre.
    /// </summary>
    [Theory]
    [InlineData(300, 200, 300, 130, "ArrowBelow3")]
    [InlineData(400, 60, 330, 110, "ArrowLeft2")]
    [InlineData(0, 0, 0, 70, "ArrowAbove2")]
    public void APiecesTipStandsOnTheSideOfTheMiddle(float x, float y, float tipX, float tipY, string arrow)
    {
        UIPopupChessTips.OpenUI(IconAt(x, y).SceneObject, Card);

        UIPopupChessTips tip = UIPopupChessTips.Instance;
        Assert.Equal(new Vector2(tipX, tipY), tip.Panle.Position.XY);
        // Single also fails if an arrow from an earlier placing is still active.
        Assert.Equal(arrow, tip.Arrows.Children.ToArray().Single(child => child.SceneObject.ActiveSelf).Name);
    }

    [Fact]
    public void EveryTipStaysOnTheScreenAtEveryEdge()
    {
        var synergy = new IdentityBattleData { Res = Card.Res.Races[0] };
        float[] sides = [-1, 0, 1];
        // Nine places, a grid of three by three. At 650 and 360 the icons, 100 wide, reach over
        // the edges at 667 and 375, which leaves a tip no room on that side.
        foreach (Vector2 place in sides.SelectMany(x => sides, (x, y) => new Vector2(650 * x, 360 * y)))
        {
            SceneObject target = IconAt(place.X, place.Y).SceneObject;
            UIPopupChessTips.OpenUI(target, Card);
            UIPopupBuffTipView.ShowItem(target, synergy);
            AssertOnScreen(UIPopupChessTips.Instance.Panle);
            AssertOnScreen(UIPopupBuffTipView.Instance.UIGroupBuffTipView.RectTransform);
            // Forces each side in turn, even one without room. The tip must then give way without
            // covering the centre of its target.
            foreach (AdaptionDir side in Enum.GetValues<AdaptionDir>())
            {
                UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Totem, new BubbleTipViewData(target, synergy.Res, overrideDir: side));
                Frames(2);
                RectTransform window = UIBubbleTips.Instance.GetBubbleView<TotemTipElement>(BubbleTipType.Totem)!.Window;
                AssertOnScreen(window);
                Assert.False(window.BoundsIn(_page).Contains(place), $"The tip at {side} hides its target at {place}.");
            }
        }
    }

    [Fact]
    public void OnAWideScreenABubbleTipKeepsToTheRoomOfThePanels()
    {
        Screen.Resize(2436, 1125);
        UIBubbleTips.Instance.OpenBubbleTip(
            BubbleTipType.Totem, new BubbleTipViewData(IconAt(-660, 0).SceneObject, Card.Res.Races[0], overrideDir: AdaptionDir.Top));
        Frames(3);

        Rect tip = UIBubbleTips.Instance.GetBubbleView<TotemTipElement>(BubbleTipType.Totem)!.Window.BoundsIn(_page);
        // The left edge of the screen lies at minus half its width, and the inset is added to it.
        // The upper bound of 0 only keeps the tip in the left half.
        Assert.InRange(tip.Min.X, UIScreen.SideInset - UIScreen.Size.X / 2, 0);
    }

    [Fact]
    public void ABubbleTipComesAlongWhenTheWindowGetsLower()
    {
        Screen.Resize(1024, 768);
        // A height of 480 fits the taller window but lies above 375, the top edge after the
        // resize, so a tip that stayed where it was would be off the screen.
        UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Totem, new BubbleTipViewData(IconAt(0, 480).SceneObject, Card.Res.Races[0]));
        Frames(2);

        Screen.Resize(1334, 750);
        Frames(3);

        AssertOnScreen(UIBubbleTips.Instance.GetBubbleView<TotemTipElement>(BubbleTipType.Totem)!.Window);
    }

    [Fact]
    public void TheLongPressThatOpensATipDoesNotCloseIt()
    {
        UIHeroSimpleIconElement icon = IconAt(300, 200);
        // The icon's place in Driver's coordinates, which count from the top left: 667 + 300 = 967
        // and 375 - 200 = 175.
        Driver.Hold("at:967,175");
        Assert.True(UIPopupChessTips.HasInstance);

        // Touching the tip itself keeps it open; only the touch elsewhere closes it.
        Driver.TapAnyway("UIPopupChessTips/Panle");
        Assert.True(UIPopupChessTips.HasInstance);
        Driver.Tap("at:20,700");
        Assert.False(UIPopupChessTips.HasInstance);

        Driver.Tap(icon);
        Assert.True(UIPopupChessTips.HasInstance);
        icon.CloseView();
        Assert.False(UIPopupChessTips.HasInstance);
    }

    [Fact]
    public void ABubbleTipFollowsItsTargetAtAnyWindowSizeAndGoesWithIt()
    {
        Screen.Resize(2668, 1500);
        UIHeroSimpleIconElement icon = IconAt(0, 0);
        var view = new BubbleTipViewData(icon.SceneObject, Card, overrideDir: AdaptionDir.Top) { IsFollow = true };
        UIBubbleTipElement tip = UIBubbleTips.Instance.CreatBubbleTip(BubbleTipType.Chessman, view)!;
        Frames(2);
        // The distance is compared and not the place, since following means that it stays the same
        // while the icon moves.
        Vector3 offset = tip.Window.Position - icon.Transform.Position;

        icon.RectTransform.AnchoredPosition = new Vector2(-200, 90);
        Frames();
        Assert.Equal(offset, tip.Window.Position - icon.Transform.Position);

        icon.CloseView();
        Frames();
        Assert.Null(tip.ViewData);
    }

    [Fact]
    public void EveryQuestionGetsOneAnswerAndNeverAgainIsRemembered()
    {
        List<string> answers = [];
        SceneObject target = IconAt(0, 0).SceneObject;
        void Ask(string key) => UISecondaryPopupView.OpenView(new SecondaryPopupViewData
        {
            Key = key,
            Target = target,
            localContentKey = "UIBattle_Guide_03",
            WindowOffsetPos = new Vector3(0, 160, 0),
            ConfirmCallback = () => answers.Add(key + " yes"),
            CancelCallback = () => answers.Add(key + " no"),
        });

        Ask("replaced");
        Ask("kept");
        Driver.Tap("Toggle_NeverNoTip");
        Driver.Tap("Button_Cancel");
        // The answer comes at once and is yes, although the question was cancelled before: "never
        // again" skips the question, not the action.
        Ask("kept");
        Ask("vanished");
        // Hiding the target takes the open question with it, which counts as a no, just as being
        // replaced by another question does.
        target.SetActive(false);
        Frames();

        Assert.Equal(["replaced no", "kept no", "kept yes", "vanished no"], answers);
        Assert.False(UISecondaryPopupView.Instance.IsOpen);
    }

    /// <summary>
    /// Count and need are equal in the first case, but the data names no level, so the row shows
    /// the lock and a red number. One piece fewer is simply not enough yet: no lock, and another
    /// colour.
    /// </summary>
    [Theory]
    [InlineData(0, "FF0000", true)]
    [InlineData(-1, "ffd200", false)]
    public void ASynergyWithPiecesEnoughButNoLevelShowsAsLocked(int beyond, string color, bool isLocked)
    {
        IdentityRes race = Card.Res.Races[0];
        int needed = race.Effects[0].Num;
        UIGroupBuffProgress row = UIGroupBuffProgress.Create(_page)!;

        row.FreshView(new IdentityBattleData { Res = race, ActiveCount = needed + beyond });

        Assert.Equal($"<color=#{color}>{needed + beyond}</color><color=#C7C7C7>/{needed}</color>", row.Text_GrounpCount.Value);
        Assert.Equal(isLocked, row.Image_Lock.SceneObject.ActiveSelf);
        Assert.All(row.ProgressActivePoints, pip => Assert.Equal(isLocked, pip.SceneObject.ActiveSelf));
    }

    private void AssertOnScreen(RectTransform tip)
    {
        // The larger of -Min and Max is the farthest reach from the middle on each axis: a tip
        // from -700 to -500 gives 700 and fails against 667. The extra 0.01 absorbs rounding. The
        // limits fit a window of 1334 by 750.
        Rect bounds = tip.BoundsIn(_page);
        Assert.True(Vector2.Max(-bounds.Min, bounds.Max) is { X: <= 667.01f, Y: <= 375.01f }, $"{tip.Name} reaches {bounds}.");
    }

    private UIHeroSimpleIconElement IconAt(float x, float y)
    {
        UIHeroSimpleIconElement icon = UIHeroSimpleIconElement.Create(_page)!;
        icon.FreshView(Card, isShowStar: true);
        icon.RectTransform.Size = new Vector2(100);
        icon.RectTransform.AnchoredPosition = new Vector2(x, y);
        return icon;
    }
}
