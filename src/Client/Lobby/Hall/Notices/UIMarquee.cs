/*
 * Scrolls a single line of text through a bar from right to left and then closes the window. Open
 * stores the data, places the bar and starts Scroll, which moves the text frame by frame until it
 * has left on the left side. FadeIn and FadeOut change only the alpha, so the text keeps moving
 * while the bar can't be seen.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>The bar in which one of the server's lines scrolls by once, in the hall or over a match.</summary>
[ResourceConfig("UI/Prefabs/Hall/Marquee/UIMarquee")]
public sealed class UIMarquee : UIMenu<UIMarquee>
{
    private const float HallWidth = 460, BattleWidth = 310;
    private const float FadeSeconds = 0.5f;
    private const float LingerSeconds = 0.25f;

    public RectTransform MarqueeTrans = null!;
    public RectTransform HallMainPos = null!;
    public RectTransform BattlePos = null!;

    /// <summary>The part of the bar in which the text is seen.</summary>
    public RectTransform Window = null!;

    public Text TxtMsg = null!;
    public CanvasGroup CanvasGroup = null!;

    /// <summary>Units a second.</summary>
    public float MoveSpeed = 50;

    private Routine? _scrolling;

    public MarqueeData? Data { get; private set; }

    public bool IsFade { get; private set; }

    public static void Open(MarqueeData data) => ShowWith(window =>
    {
        window.Data = data;
        window.RefreshPos();
        window.StartRoutine(ref window._scrolling, window.Scroll(data));
    });

    public static void Hide() => DestroyInstance();

    public void FadeIn()
    {
        IsFade = false;
        // Ends a fade-out that is still running, which would otherwise go on pulling the alpha
        // down to 0.
        Tween.KillAll(CanvasGroup);
        CanvasGroup.Alpha = 1;
        RefreshPos();
    }

    public void FadeOut()
    {
        IsFade = true;
        Tween.To(CanvasGroup, () => CanvasGroup.Alpha, alpha => CanvasGroup.Alpha = alpha, 0f, FadeSeconds);
    }

    public void RefreshPos()
    {
        bool isInMatch = BattleState.IsInstanceActive;
        MarqueeTrans.SetParent(isInMatch ? BattlePos : HallMainPos);
        MarqueeTrans.AnchoredPosition = Vector2.Zero;
        MarqueeTrans.SizeDelta = MarqueeTrans.SizeDelta with { X = isInMatch ? BattleWidth : HallWidth };
    }

    private IEnumerator Scroll(MarqueeData data)
    {
        // An operator may write a line in place of a key.
        bool isKey = Localization.GetTextSimple(data.ShowContent.Split('|')[0], out _);
        // Only the part before the first '|' is looked up as a key, but the whole string goes to
        // GetText.
        TxtMsg.Value = isKey ? Localization.GetText(data.ShowContent)! : data.ShowContent;
        // The text starts at the window's right edge and ends one text width left of its origin.
        // With a window of 400, a text of 200 and a speed of 50, that is 600 units in 12 seconds,
        // whatever the time scale.
        for (float x = Window.Size.X, end = -TxtMsg.PreferredWidth; x > end; x -= MoveSpeed * Time.UnscaledDelta)
        {
            TxtMsg.RectTransform.AnchoredPosition = new Vector2(x, 0);
            yield return null;
        }

        yield return Wait.Seconds(LingerSeconds);
        Close();
    }
}
