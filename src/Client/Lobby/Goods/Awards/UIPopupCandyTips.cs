/*
 * Fills a confirmation window with up to two prices and runs the caller's action when the player
 * agrees. OpenUI wraps its arguments in a Context, InitUI keeps that and sets the texts and
 * prices, and OnBtnSecond takes the action from it. Nothing is spent here; that is left to the
 * action.
 */
namespace Vexmoor.Client;

/// <summary>Asks before candy or donuts are spent. A new request replaces the open one, whose action is dropped.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupCandyTips", true)]
public sealed class UIPopupCandyTips : UIMenu<UIPopupCandyTips>
{
    /// <summary>Candy, and donuts where candy is lacking.</summary>
    public const uint CandyAndDonuts = 0;

    public const uint DonutsOnly = 1;

    public Text textTitle = null!;
    public Text textComment = null!;
    public Text textMoneyCount = null!;
    public Text textDiamondCount = null!;
    public SceneObject moenyCandy = null!;
    public SceneObject diamondCandy = null!;
    public SceneObject textAdd = null!;
    public SceneObject textDes = null!;

    private Context? _context;

    /// <summary>
    /// Returns OnOk itself at once, whether or not the player ever confirms.
    /// </summary>
    public static Action? OpenUI(
        uint moneyCount, uint donutsCount, Action? OnOk, string titleName, string comment, uint showDes = CandyAndDonuts)
    {
        ShowWith(window => window.InitUI(new Context(titleName, comment, moneyCount, donutsCount, showDes, OnOk)));
        return OnOk;
    }

    public void InitUI(Context context)
    {
        _context = context;
        if (context.showType is not (CandyAndDonuts or DonutsOnly))
        {
            return;
        }

        // A price of 500 candy and 20 donuts shows both, together with textAdd and textDes; with 0
        // donuts only the candy is left. DonutsOnly shows the donuts even at 0.
        bool paysCandy = context.showType == CandyAndDonuts;
        bool paysBoth = paysCandy && context.donutsCount != 0;
        textTitle.Value = context.titleName;
        textComment.Value = context.comment;
        textMoneyCount.Value = NumberText.Exact(context.moneyCount);
        textDiamondCount.Value = NumberText.Exact(context.donutsCount);
        moenyCandy.SetActive(paysCandy);
        diamondCandy.SetActive(paysBoth || !paysCandy);
        textAdd.SetActive(paysBoth);
        textDes.SetActive(paysBoth);
    }

    public void OnBtnSecond()
    {
        // Without an action the button does nothing and the window stays open.
        if (_context?.OnOk is not { } confirmed)
        {
            return;
        }

        // Closed first, because the action may ask again in this window.
        Close();
        confirmed();
    }

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    public sealed record Context(string titleName, string comment, uint moneyCount, uint donutsCount, uint showType, Action? OnOk);
}
