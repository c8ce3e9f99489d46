/*
 * Pops up notice pictures from a queue. Show fills the queue once from NoticeManager, so notices
 * that arrive later are not added, and each call of ShowNext takes one more until the queue is
 * empty and the window closes. With nothing to show, it closes at once.
 */
namespace Vexmoor.Client;

/// <summary>Shows the pictures of the pop-up notices one after another.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupActPage")]
public sealed class UIPopupActPage : UIMenu<UIPopupActPage>
{
    private const int PicMaxWidth = 1136, PicMaxHeight = 640;
    private const float PopSeconds = 0.5f;

    /// <summary>The frame, which takes the picture's size.</summary>
    public RectTransform RootTra = null!;

    public UINetRawImage NetImg = null!;

    private Queue<CSDTNotice> _waiting = [];
    private CSDTNotice? _shown;

    /// <summary>It is shown once in a run.</summary>
    public static bool LoginShowed { get; private set; }

    public static void Show() => ShowWith(window =>
    {
        LoginShowed = true;
        Singletons.Created(Forget);
        window.NetImg.SetMaxWidthHeight(PicMaxWidth, PicMaxHeight);
        window._waiting = new Queue<CSDTNotice>(NoticeManager.Instance.GetPopupNotices());
        window.ShowNext();
    });

    public void ShowNext()
    {
        // On an empty queue this also sets _shown to null, after which OnClick does nothing.
        if (!_waiting.TryDequeue(out _shown))
        {
            Close();
            return;
        }

        // A quick step to the next picture may come within the half second of the last pop; two
        // tweens would then drive the same scale.
        Tween.KillAll(RootTra);
        RootTra.TweenScale(Vector3.One, PopSeconds).From(Vector3.Zero).SetEase(Ease.OutBack);
        // The frame can take its size only once the picture has loaded.
        NetImg.SetCDNRes(Util.ProcessLagUrl(_shown.PicUrl), () => RootTra.Size = NetImg.RectTransform.Size);
    }

    public void OnClick()
    {
        if (_shown is { SkipUrl: not "" } notice)
        {
            FunctionSkip.Follow(notice.SkipUrl);
        }
    }

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    private static void Forget() => LoginShowed = false;
}
