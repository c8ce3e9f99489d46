/*
 * Fills the controls from GameSettings when the window initialises, and passes each later change
 * on through the handler bound to the control. Bind sets the value silently before it adds the
 * handler, so that filling the window sets off no handler. Sound takes a path of its own: its
 * handlers change AudioManager, and StoreSound later copies the controls into GameSettings. A
 * subclass that overrides OnInitialize or OnUninitialize must call the base, which adds and
 * removes the subscriptions to the pause and to the speed-up mode.
 */
namespace Vexmoor.Client;

/// <summary>
/// The controls that the settings of the lobby and of a match have in common. Every change holds at once; the sound's are stored
/// when the window closes, and when the game is minimised, as the stored ones hold on its return. Opening it writes nothing.
/// </summary>
public abstract class SettingsWindow<T> : UIMenu<T>
    where T : SettingsWindow<T>
{
    public Toggle Bgm = null!;
    public Toggle Audio = null!;
    public Toggle BulletScreenBtn = null!;
    public Toggle ShowDPSRankingBtn = null!;
    public Toggle ShowRacialCareerBtn = null!;
    public Toggle StarBtn = null!;
    public Toggle ZoomScreenBtn = null!;
    public Toggle MoveChessBtn = null!;
    public Toggle AchromatopsiaBtn = null!;
    public Toggle GreenShowBtn = null!;
    public Toggle SetSellPosBtn = null!;
    public Toggle AutoZoomInBtn = null!;
    public TabButtonGroup FpsBtn = null!;
    public TabButtonGroup PictureQuality = null!;
    public Slider BgmSlider = null!;
    public Slider AudioSlider = null!;
    public Slider NotchSlider = null!;

    /// <summary>The way to the customer service.</summary>
    public SceneObject Help = null!;

    public void OnClickFeedBack() => PlatformBridge.Instance.ShowFAQ();

    /// <summary>
    /// The tab's index is cast straight to TargetFrameRateLevel, so the order of the tabs must
    /// follow the values of that enum. The same holds for RenderLevel in OnPictureQuality.
    /// </summary>
    public void OnFrameRate(int index)
    {
        if (index == FpsBtn.CurIndex)
        {
            return;
        }

        FpsBtn.CurIndex = index;
        RenderLevelManager.Instance.SetTargetFrameRate((TargetFrameRateLevel)index);
    }

    public void OnPictureQuality(int index)
    {
        if (index == PictureQuality.CurIndex)
        {
            return;
        }

        PictureQuality.CurIndex = index;
        var level = (RenderLevel)index;
        RenderLevelManager.Instance.SetRenderLevel(level);
        // VeryHigh leaves the bullet screen as it is. Low turns it off, and the levels besides
        // these two turn it on, whatever it was before.
        if (level != RenderLevel.VeryHigh)
        {
            // A switch on a page that was never shown raises no event.
            BulletScreenBtn.SetSilently(level != RenderLevel.Low);
            GameSettings.Instance.BarrageOn = BulletScreenBtn.Value;
        }
    }

    protected static void Bind(Toggle toggle, bool value, Action<bool> changed)
    {
        toggle.SetSilently(value);
        toggle.OnValueChanged.Add(changed);
    }

    protected override void OnInitialize()
    {
        Help.SetActive(PlatformBridge.HasCustomerService);
        GameSettings settings = GameSettings.Instance;
        AudioManager audio = AudioManager.Instance;
        // A slider can be moved only while its switch is on. The two handlers below keep that rule
        // by setting the slider and AudioManager in one assignment.
        BgmSlider.Interactable = settings.BgmOn;
        AudioSlider.Interactable = settings.AudioOn;
        Bind(Bgm, settings.BgmOn, on => audio.BgmEnable = BgmSlider.Interactable = on);
        Bind(Audio, settings.AudioOn, on => audio.AudioEnable = AudioSlider.Interactable = on);
        Bind(BgmSlider, settings.BgmVolume, volume => audio.BgmVolume = volume);
        Bind(AudioSlider, settings.AudioVolume, volume => audio.SoundVolume = volume);
        Bind(NotchSlider, settings.BattleNotchAdjust / GameSettings.MaxNotchWidthLimit, share => settings.BattleNotchAdjust = share);
        Bind(BulletScreenBtn, settings.BarrageOn, on => settings.BarrageOn = on);
        Bind(ShowDPSRankingBtn, settings.DpsOn, on => settings.DpsOn = on);
        Bind(ShowRacialCareerBtn, settings.ChessmanInfoOn, on => settings.ChessmanInfoOn = on);
        Bind(StarBtn, settings.StarOn, on => settings.StarOn = on);
        Bind(ZoomScreenBtn, settings.ZoomScreenOn, on => settings.ZoomScreenOn = on);
        Bind(AutoZoomInBtn, settings.AutoScreenZoomIn, on => settings.AutoScreenZoomIn = on);
        Bind(AchromatopsiaBtn, settings.AchromatopsiaOn, on => settings.AchromatopsiaOn = on);
        Bind(GreenShowBtn, settings.GreenLineOpenOn, on => settings.GreenLineOpenOn = on);
        Bind(SetSellPosBtn, settings.SellPosOn, on => settings.SellPosOn = on);
        Bind(MoveChessBtn, settings.MoveChessClickOn, on => settings.MoveChessClickOn = on);
        // These set CurIndex directly and don't go through OnFrameRate and OnPictureQuality, so
        // that opening the window applies no level and leaves the bullet screen alone.
        FpsBtn.CurIndex = (int)settings.HighFps;
        PictureQuality.CurIndex = (int)settings.PictureQuality;
        Application.PauseChanged += OnPauseChanged;
        BattleStuff.SpeedUpModeChangeCallback += OnSpeedUpMode;
    }

    /// <summary>
    /// Both subscriptions must go, or their publishers would go on calling a window that is closed.
    /// </summary>
    protected override void OnUninitialize()
    {
        Application.PauseChanged -= OnPauseChanged;
        BattleStuff.SpeedUpModeChangeCallback -= OnSpeedUpMode;
        StoreSound();
    }

    private void OnPauseChanged(bool isPaused)
    {
        if (isPaused)
        {
            StoreSound();
        }
    }

    // A match that has caught up goes by the stored switch, which may be another than the window shows.
    private void OnSpeedUpMode(bool isOn) => AudioManager.Instance.AudioEnable = !isOn && Audio.Value;

    /// <summary>
    /// Reads the controls and not AudioManager, because OnSpeedUpMode may have silenced the effects
    /// there while the switch is still on. Copying from AudioManager would store that passing
    /// silence as the player's choice.
    /// </summary>
    private void StoreSound()
    {
        GameSettings settings = GameSettings.Instance;
        settings.BgmOn = Bgm.Value;
        settings.AudioOn = Audio.Value;
        settings.BgmVolume = BgmSlider.NormalizedValue;
        settings.AudioVolume = AudioSlider.NormalizedValue;
        Preferences.Save();
    }

    /// <summary>
    /// Translates between a share and the slider's own range. With a range of 0 to 20, a share of
    /// 0.25 puts the handle at 5, and NormalizedValue hands 0.25 back to the handler. The raw value
    /// that the event carries is ignored.
    /// </summary>
    private static void Bind(Slider slider, float share, Action<float> changed)
    {
        slider.SetSilently(Mathf.Lerp(slider.Min, slider.Max, share));
        slider.OnValueChanged.Add(_ => changed(slider.NormalizedValue));
    }
}
