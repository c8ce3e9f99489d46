/*
 * Checks which views the switch control closes and brings back when another one opens. The
 * constructor registers seven stand-alone views whose callbacks write "+name" or "-name" to
 * _calls, so comparing the joined list checks both which callbacks ran and in what order.
 */
namespace Vexmoor.Client.Tests;

public class SwitchViewTests : ClientTest
{
    private readonly List<string> _calls = [];
    private readonly Dictionary<string, SceneObject> _views = [];

    public SwitchViewTests()
    {
        UISwitchViewControl.CreateInstance();
        Add("tip", BattleSwitchConfig.LeftTipArea);
        Add("dps", BattleSwitchConfig.RightBottomTipArea, isDefault: true);
        Add("synergy", BattleSwitchConfig.RightTipArea, isDefault: true);
        Add("list", BattleSwitchConfig.LeftTipArea, isDefault: true, staysBesideShop: true);
        Add("shop", BattleSwitchConfig.CenterArea, isFullScreen: true);
        Add("record", BattleSwitchConfig.CenterArea);
        Add("tree", BattleSwitchConfig.CenterArea, isOverlay: true);
    }

    private static UISwitchViewControl Control => UISwitchViewControl.Instance;

    /// <summary>
    /// After "tip", opening "shop" closes the defaults dps and synergy and the tip, and the list
    /// returns, since it may stay beside a full screen view. Opening an open view again does
    /// nothing, unless a parameter comes with it: "!" stands for one, and the view is then closed
    /// and reopened.
    /// </summary>
    [Theory]
    [InlineData("", "shop", "-dps -synergy +shop")]
    [InlineData("tip", "shop", "-dps -synergy -tip +shop +list")]
    [InlineData("shop", "tip", "-shop +dps +synergy -list +tip")]
    [InlineData("shop", "shop", "")]
    [InlineData("tip", "tip!", "-tip +tip")]
    [InlineData("record", "tree", "+tree")]
    [InlineData("tree", "record", "-tree +record")]
    public void OpeningAViewClosesWhatItExcludes(string first, string then, string calls)
    {
        if (first != "")
        {
            Control.OpenView(_views[first]);
        }

        // Drops the calls of the first step, so only those of the second are compared.
        _calls.Clear();

        Control.OpenView(_views[then.TrimEnd('!')], then.EndsWith('!') ? "a parameter" : null);

        Assert.Equal(calls, string.Join(' ', _calls));
    }

    [Fact]
    public void DefaultsComeBackOnlyWhenAskedAndNeverUnderTheShop()
    {
        Control.OpenView(_views["tip"]);
        Control.CloseView(_views["tip"], isOpenDefault: false);
        Assert.False(Control.CheckIsExitActiveView(BattleSwitchConfig.LeftTipArea));

        Control.OpenView(_views["shop"]);
        // Opened as an overlay, the tip leaves the shop open, so closing everything has two views
        // to close before the defaults return.
        Control.OpenView(_views["tip"], isOverly: true);
        _calls.Clear();
        Control.CloseAllActiveView();
        Assert.Equal("-tip -shop +dps +synergy", string.Join(' ', _calls));
    }

    [Fact]
    public void AnEndlessChainOfCallsIsCutForOneFrame()
    {
        // Closing a view that is not open runs no callback but still counts as a call, so 50 of
        // them use up what one frame allows.
        for (int i = 0; i < 50; i++)
        {
            Control.CloseView(_views["tip"]);
        }

        Control.OpenView(_views["record"]);
        Assert.Empty(_calls);
        AcceptErrors("loop call");

        // A new frame starts the count afresh, and the same call goes through.
        Frames();
        Control.OpenView(_views["record"]);
        Assert.Equal(["+record"], _calls);
    }

    private void Add(string name, string group, bool isDefault = false, bool staysBesideShop = false, bool isFullScreen = false,
        bool isOverlay = false) =>
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = group,
            Obj = _views[name] = new SceneObject(name),
            IsDefault = isDefault,
            StaysBesideFullScreen = staysBesideShop,
            IsFullScreen = isFullScreen,
            IsOverly = isOverlay,
            OpenCallback = _ => _calls.Add("+" + name),
            CloseCallback = () => _calls.Add("-" + name),
        });
}
