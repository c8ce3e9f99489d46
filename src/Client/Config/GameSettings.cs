/*
 * Keeps the player's choices for sound, display, chat and battle as properties without cached
 * fields, so each read reflects what the storage, the server's player data or the render manager
 * holds at that moment. Most flags go through Read and Write, which keep them as numbers under the
 * property's own name and then raise the matching event. The sound settings raise none and take
 * effect when ApplySettings passes them to the AudioManager. Picture quality and frame rate belong
 * to RenderLevelManager and can only be read and reapplied here.
 */
namespace Vexmoor.Client;

/// <summary>
/// The player's preferences, shared by all accounts on the device. Each is read from and written to the storage directly.
/// </summary>
[AutoCreateSingleton]
public sealed class GameSettings : Singleton<GameSettings>
{
    public const float MaxNotchWidthLimit = 100f;

    /// <summary>
    /// A fixed key, unlike the nameof keys of the other settings. Renaming one of those properties
    /// changes its key, and players would fall back to the default.
    /// </summary>
    private const string ShieldPrivateKey = "PrivateChatOn";
    private const float DesignHeight = 750f;

    // Each is raised with the written value.
    public event Action<bool>? BarrageSetChangeCallback;
    public event Action<bool>? StarOnSetChangeCallback;
    public event Action<bool>? ZoomScreenOnChangeCallback;
    public event Action<bool>? AutoScreenZoomInChangeCallback;
    public event Action<bool>? MoveChessOnChangeCallback;
    public event Action<bool>? AchromatopsiaOnChangeCallback;
    public event Action<bool>? DpsShowPanelCallback;
    public event Action<bool>? SellPosCallBack;
    public event Action<bool>? GreenLineOpenCallBack;
    public event Action<bool>? ChessmanInfoChangeCallback;
    public event Action<bool>? NewFollowerTipsChangeCallback;
    public event Action<bool>? PrivateChatChangeCallback;
    public event Action<float>? BattleNotchAdjustCallback;
    public event Action<AllowInviteOptionType>? AllowInviteOptionChangeCallback;
    public event Action<int>? LockHistoryRecordCallback;
    /// <summary>
    /// Carries no value. ApplySettings raises it last, so listeners find the sound and picture
    /// settings already handed on.
    /// </summary>
    public event Action? SettingUpdateCallback;

    /// <summary>
    /// Writing only stores the number; a playing sound follows after ApplySettings has copied it to
    /// SoundVolume.
    /// </summary>
    public float AudioVolume
    {
        get => Preferences.GetFloat(nameof(AudioVolume), 1f);
        set => Preferences.SetFloat(nameof(AudioVolume), value);
    }

    public float BgmVolume { get => Preferences.GetFloat(nameof(BgmVolume), 1f); set => Preferences.SetFloat(nameof(BgmVolume), value); }

    public bool AudioOn { get => Read(nameof(AudioOn), true); set => Write(nameof(AudioOn), value); }

    public bool BgmOn { get => Read(nameof(BgmOn), true); set => Write(nameof(BgmOn), value); }

    /// <summary>
    /// ApplySettings does not pass this flag on, so code that plays voices has to read it here.
    /// </summary>
    public bool VoiceOn { get => Read(nameof(VoiceOn), true); set => Write(nameof(VoiceOn), value); }

    public bool MoveStickMovable { get => Read(nameof(MoveStickMovable), true); set => Write(nameof(MoveStickMovable), value); }

    public bool BarrageOn { get => Read(nameof(BarrageOn), true); set => Write(nameof(BarrageOn), value, BarrageSetChangeCallback); }

    public bool StarOn { get => Read(nameof(StarOn), true); set => Write(nameof(StarOn), value, StarOnSetChangeCallback); }

    public bool ZoomScreenOn
    {
        get => Read(nameof(ZoomScreenOn), false);
        set => Write(nameof(ZoomScreenOn), value, ZoomScreenOnChangeCallback);
    }

    public bool AutoScreenZoomIn
    {
        get => Read(nameof(AutoScreenZoomIn), false);
        set => Write(nameof(AutoScreenZoomIn), value, AutoScreenZoomInChangeCallback);
    }

    public bool MoveChessClickOn
    {
        get => Read(nameof(MoveChessClickOn), false);
        set => Write(nameof(MoveChessClickOn), value, MoveChessOnChangeCallback);
    }

    public bool AchromatopsiaOn
    {
        get => Read(nameof(AchromatopsiaOn), false);
        set => Write(nameof(AchromatopsiaOn), value, AchromatopsiaOnChangeCallback);
    }

    public bool DpsOn { get => Read(nameof(DpsOn), true); set => Write(nameof(DpsOn), value, DpsShowPanelCallback); }

    public bool SellPosOn { get => Read(nameof(SellPosOn), false); set => Write(nameof(SellPosOn), value, SellPosCallBack); }

    public bool GreenLineOpenOn
    {
        get => Read(nameof(GreenLineOpenOn), true);
        set => Write(nameof(GreenLineOpenOn), value, GreenLineOpenCallBack);
    }

    public bool ChessmanInfoOn
    {
        get => Read(nameof(ChessmanInfoOn), true);
        set => Write(nameof(ChessmanInfoOn), value, ChessmanInfoChangeCallback);
    }

    public bool NewFollowerTipsOn
    {
        get => Read(nameof(NewFollowerTipsOn), true);
        set => Write(nameof(NewFollowerTipsOn), value, NewFollowerTipsChangeCallback);
    }

    public bool ShieldPrivate { get => Read(ShieldPrivateKey, true); set => Write(ShieldPrivateKey, value, PrivateChatChangeCallback); }

    public AllowInviteOptionType AllowInviteOption
    {
        get => (AllowInviteOptionType)Preferences.GetInt(nameof(AllowInviteOption), (int)AllowInviteOptionType.All);
        set
        {
            Preferences.SetInt(nameof(AllowInviteOption), (int)value);
            AllowInviteOptionChangeCallback?.Invoke(value);
        }
    }

    /// <summary>Reads as the inset, 0 to <see cref="MaxNotchWidthLimit"/>; is written as the slider's position, 0 to 1.</summary>
    public float BattleNotchAdjust
    {
        get
        {
            // Scales the device's notch by screen height over design height: a notch of 30 on a
            // screen 1500 high gives 60. It serves as the inset until the player stores one.
            float notch = AppUtil.GetNotchHeight() * Screen.Height / DesignHeight;
            return Math.Clamp(Preferences.GetFloat(nameof(BattleNotchAdjust), notch), 0f, MaxNotchWidthLimit);
        }
        set
        {
            // The slider's position becomes an inset before it is stored: 0.5 is kept as 50 and
            // reads back as 50, so writing a value just read would multiply it again. The event
            // carries the inset too, not the position.
            Preferences.SetFloat(nameof(BattleNotchAdjust), value * MaxNotchWidthLimit);
            BattleNotchAdjustCallback?.Invoke(value * MaxNotchWidthLimit);
        }
    }

    /// <summary>Who may see the player's matches. The server keeps it, so writing stores nothing and only raises the event.</summary>
    public int PvpPermissions
    {
        // Needs the player's data to be loaded. After a write it still gives the old value until
        // that data changes.
        get => (int)SelfPlayerInfo.Instance.PlayerInfo.permission.ShowPvpHistory;
        set => LockHistoryRecordCallback?.Invoke(value);
    }

    public RenderLevel PictureQuality => RenderLevelManager.Instance.CurLevel;

    public TargetFrameRateLevel HighFps => RenderLevelManager.Instance.CurRateLevel;

    /// <summary>Hands the sound and picture preferences to those who act on them.</summary>
    public void ApplySettings()
    {
        AudioManager audio = AudioManager.Instance;
        audio.BgmEnable = BgmOn;
        audio.AudioEnable = AudioOn;
        audio.BgmVolume = BgmVolume;
        audio.SoundVolume = AudioVolume;
        // Leaves the frame rate alone, which needs its own call to ApplyFps.
        ApplyPictureQualityLevel();
        SettingUpdateCallback?.Invoke();
    }

    /// <summary>Also chooses the quality of pooled objects.</summary>
    public void ApplyPictureQualityLevel() => RenderLevelManager.Instance.Apply(PictureQuality);

    public void ApplyFps() => RenderLevelManager.Instance.SetTargetFrameRate(HighFps);

    private static bool Read(string key, bool fallback) => Preferences.GetInt(key, fallback ? 1 : 0) != 0;

    private static void Write(string key, bool value, Action<bool>? listener = null)
    {
        // Stored before the event, so a listener that reads the property sees the new value. The
        // event is raised even when the value is unchanged.
        Preferences.SetInt(key, value ? 1 : 0);
        listener?.Invoke(value);
    }
}

/// <summary>Who may invite the player to a team.</summary>
public enum AllowInviteOptionType
{
    /// <summary>
    /// The choice is stored as its number, here 0 to 2, so a member inserted before the end would
    /// change what stored choices mean.
    /// </summary>
    None,
    Friends,
    All,
}
