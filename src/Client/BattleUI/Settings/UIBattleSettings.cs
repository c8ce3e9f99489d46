namespace Vexmoor.Client;

/// <summary>The settings that matter in a match, and the way to give it up. The sound's are stored when it closes.</summary>
[ResourceConfig("UI/Prefabs/Battle/UIBattleSettings", true)]
public sealed class UIBattleSettings : UIMenu<UIBattleSettings>, ILateUpdate
{
    private const float TooEarlyAlpha = 0.3f;

    public TabButtonGroup TabBtns = null!;

    /// <summary>Match, sound and picture.</summary>
    public SceneObject[] Pages = [];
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
    public CanvasGroup SurrenderGroup = null!;

    public static void OpenUI() => CreateInstance();

    public void OnTab(int index)
    {
        TabBtns.CurIndex = index;
        for (int i = 0; i < Pages.Length; i++)
        {
            Pages[i].SetActive(i == index);
        }
    }

    public void OnClickFeedBack() => PlatformBridge.Instance.ShowFAQ();

    public void OnClickSurrender()
    {
        if (BattleStuff.HostPlayer is { } host)
        {
            Surrender.Ask(host, answered: DestroyInstance);
        }
    }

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
        if (level != RenderLevel.VeryHigh)
        {
            BulletScreenBtn.Value = level != RenderLevel.Low;
        }
    }

    public void LateUpdate() =>
        SurrenderGroup.Alpha = BattleStuff.BattleContext is { } match && match.CurRound >= match.ModeCfgBase.SurrenderRound
            ? 1
            : TooEarlyAlpha;

    protected override void OnInitialize()
    {
        GameSettings settings = GameSettings.Instance;
        AudioManager audio = AudioManager.Instance;
        Bind(Bgm, settings.BgmOn, on => audio.BgmEnable = on);
        Bind(Audio, settings.AudioOn, on => audio.AudioEnable = on);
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
        Bind(MoveChessBtn, settings.MoveChessClickOn, SetAvatarWalks);
        FpsBtn.CurIndex = (int)settings.HighFps;
        PictureQuality.CurIndex = (int)settings.PictureQuality;
        OnTab(0);
    }

    protected override void OnUninitialize()
    {
        GameSettings settings = GameSettings.Instance;
        settings.BgmOn = Bgm.Value;
        settings.AudioOn = Audio.Value;
        settings.BgmVolume = BgmSlider.NormalizedValue;
        settings.AudioVolume = AudioSlider.NormalizedValue;
    }

    private static void Bind(Toggle toggle, bool value, Action<bool> changed)
    {
        toggle.SetSilently(value);
        toggle.OnValueChanged.Add(changed);
    }

    private static void Bind(Slider slider, float share, Action<float> changed)
    {
        slider.SetSilently(Mathf.Lerp(slider.Min, slider.Max, share));
        slider.OnValueChanged.Add(_ => changed(slider.NormalizedValue));
    }

    // An avatar that can no longer be moved goes home.
    private static void SetAvatarWalks(bool walks)
    {
        GameSettings.Instance.MoveChessClickOn = walks;
        if (walks || BattleStuff.HostPlayer is not { IsFinish: false, BattleArea.Art.SelfChessPlayer: { } avatar })
        {
            return;
        }

        var command = FrameCommandHelper.CreatHostCommand<CommandMoveChessPlayer>();
        command.Pos = avatar.DefaultPos;
        FrameCommandHelper.Send(command);
    }
}
