namespace Vexmoor.Client;

/// <summary>Where a toast is asked to stand. All stand in the same place.</summary>
public enum eTipsType
{
    Nothing,
    DownSide,
    RightSide,
}

/// <summary>The toast: a line of text that fades in, stays a while and fades out. The newest replaces the last.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupTips", true)]
[AutoCreateSingleton]
public sealed class UIPopupTips : UIMenu<UIPopupTips>
{
    private const float FadeInSeconds = 0.2f;
    private const float FadeOutSeconds = 0.5f;

    public float HideTime = 2;
    public int TextMaxWidth = 1100;
    public CanvasGroup Group = null!;
    public HorizontalLayout TxtLayout = null!;
    public LayoutElement LE = null!;
    public Text Msg = null!;
    public RectTransform UsualPlace = null!;

    /// <summary>Three options each: for plain, good and bad news.</summary>
    public ImageSpriteOption[] MoodSprites = [];

    /// <inheritdoc cref="MoodSprites"/>
    public GraphicColorOption[] MoodColors = [];

    private enum Mood
    {
        Plain,
        Good,
        Bad,
    }

    /// <summary>Where toasts stand, in small letters, while a screen keeps a place for them. They are no wider than that.</summary>
    public static RectTransform? Place { get; set; }

    /// <summary>Without a <paramref name="hideTime"/> it stays for the template's <see cref="HideTime"/>.</summary>
    public static void Show(
        string? tips, float hideTime = 0, eTipsType tt = eTipsType.Nothing, bool positiveFeedbackAudio = false,
        bool negativeFeedbackAudio = false) =>
        ShowWith(toast => toast.Tell(tips ?? "", hideTime,
            positiveFeedbackAudio ? Mood.Good : negativeFeedbackAudio ? Mood.Bad : Mood.Plain));

    public static void ShowLocalized(
        string tipsKey, float hideTime = 0, eTipsType tt = eTipsType.Nothing, bool positiveFeedbackAudio = false,
        bool negativeFeedbackAudio = false) =>
        Show(Localization.GetText(tipsKey), hideTime, tt, positiveFeedbackAudio, negativeFeedbackAudio);

    public static void ShowTimeOut(string key) => ShowLocalized(key);

    public static void Hide() => DestroyInstance();

    public void OnClickHide()
    {
        Afterimage.Leave(Transform, "screenOut");
        Close();
    }

    public void FadeIn() => Fade(1, FadeInSeconds);

    /// <summary>Closes the toast when it has faded.</summary>
    public void FadeOut()
    {
        Fade(0, FadeOutSeconds);
        Invoke(Close, FadeOutSeconds);
    }

    public void Fade(float destVal, float time)
    {
        Tween.KillAll(Group);
        Tween.To(Group, () => Group.Alpha, SetAlpha, destVal, time);
    }

    public void SetAlpha(float alpha) => Group.Alpha = alpha;

    // A toast that follows another takes its place without a blink.
    protected override void OnVisable() => SetAlpha(0);

    private void Tell(string text, float hideTime, Mood mood)
    {
        if (mood != Mood.Plain)
        {
            UISounds.Play(mood == Mood.Good ? "Sound/UI:systemhintoptimistic" : "Sound/UI:systemhintnegative");
        }

        UIUtility.SetOption((int)mood, MoodSprites);
        UIUtility.SetOption((int)mood, MoodColors);
        Msg.Value = text;
        RectTransform place = Place.IfAlive() ?? UsualPlace;
        bool isUsual = place == UsualPlace;
        Msg.Style = isUsual ? "bodyStrong" : "caption";
        TxtLayout.RectTransform.Pivot = place.Pivot;
        TxtLayout.Transform.Position = place.Position;
        LE.MinHeight = place.Rect.Height;
        LE.PreferredWidth = MathF.Min(Msg.PreferredWidth + TxtLayout.Padding.Total.X, isUsual ? TextMaxWidth : place.Rect.Width);

        CancelInvoke();
        FadeIn();
        Invoke(FadeOut, hideTime > 0 ? hideTime : HideTime);
    }
}
