/*
 * Connects the services' page to language, music, pictures and asset bundles. OnCreate finds the
 * parts by name, hooks up the buttons and loads the pictures. Refresh reads the state of the
 * services anew, ten times a second and when the localization reports a change, so the buttons
 * need not update the page themselves.
 */
namespace Vexmoor.Workbench;

/// <summary>Fills the services' page and answers its buttons.</summary>
internal sealed class ServicesPanel : Component
{
    private const float FadeSeconds = 1.5f;

    private static readonly string[] Pictures = ["portrait/acorn-icon", "portrait/troll-icon", "icon/gold", "icon/mail"];

    /// <summary>
    /// Has to be set before the "Follow" toggle is used, as its handler reads it at that moment.
    /// </summary>
    public Walker Walker { get; set; } = null!;

    protected override void OnCreate()
    {
        OnClick("English", () => Speak(SystemLanguage.English));
        OnClick("Chinese", () => Speak(SystemLanguage.ChineseSimplified));
        OnClick("Town", () => AudioManager.Instance.SetBgmFadeInOut("Sound/Bgm:hall-1", FadeSeconds));
        OnClick("Fight", () => AudioManager.Instance.SetBgmFadeInOut("Sound/Bgm:battle-fight", FadeSeconds));
        OnClick("Quiet", () => AudioManager.Instance.SetBgmFadeOut(FadeSeconds));
        Find<Toggle>("Follow").OnValueChanged.Add(isOn => Walker.SetSound(isOn));
        foreach ((int i, string name) in Pictures.Index())
        {
            // Pictures go to children by index, so the page needs one Image child for each name.
            Transform.FindDescendant("Pictures")!.GetChild(i).GetComponent<Image>()!.Sprite = UIAtlasManager.Instance.LoadSprite(name);
        }

        Find<RawImage>("Background").Picture = UIAtlasManager.Instance.LoadTexture("season-1");
        // Shows new texts at once instead of at the next tick.
        Localization.Instance.DataChgDlg += Refresh;
        InvokeRepeating(Refresh, 0f, 0.1f);
    }

    private static void Speak(SystemLanguage language) => Localization.Instance.SetLanguage(language);

    private void Refresh()
    {
        // Counts down from 93784, which is 1 day, 2 hours, 3 minutes and 4 seconds, and jumps back
        // after an hour. It thus stays above 90184, and the cast to unsigned cannot wrap.
        Find<Text>("Countdown").Value = Localization.GetText("Activity_RimeLeft", Util.TimeToString((uint)(93784 - Time.Now % 3600)));
        AudioSource music = AudioManager.Instance.BgmSource;
        // Shows the volume, so a fade can be watched; without a clip the bar is empty.
        Find<Image>("Fill").FillAmount = music.Clip == null ? 0f : music.Volume;
        ABLoadEntry[] bundles = [.. ABLoaderVersion.Instance.Entries.Values];
        // A bundle counts as open while it holds a cached asset, whereas the uses are summed over
        // all entries.
        int open = bundles.Count(bundle => bundle.CacheAsset != null);
        Find<Text>("Bundles").Value = $"{open} of {bundles.Length} bundles open, {bundles.Sum(bundle => bundle.RefCount)} uses";
    }

    private T Find<T>(string name)
        where T : class => Transform.FindDescendant(name)!.GetComponent<T>()!;

    private void OnClick(string button, Action action) => Find<Button>(button).OnClick.Add(action);
}
