/*
 * Holds what the lobby knows of the local player in one singleton and keeps it current from server
 * notices. Initialize registers the handlers marked with CsTcpMsgCallback and listens for changes
 * of the connection; Uninitialize takes both back. The handlers here that raise an event store the
 * new values first, so a listener that reads the singleton finds the new state. A notice that
 * lacks its expected body is ignored.
 */
namespace Vexmoor.Client;

/// <summary>What the lobby knows about the local player. A login refills it; after a logout it stays readable.</summary>
[AutoCreateSingleton]
public sealed partial class SelfPlayerInfo : Singleton<SelfPlayerInfo>
{
    /// <summary>
    /// Taken off the token's lifetime, so that IsFBExpired reports it as expired this long before
    /// its real end.
    /// </summary>
    private const int FeedbackTokenMarginSeconds = 180;

    /// <summary>
    /// NtfWeekIdx writes this field directly to reset it without raising NtfMeleeDlg; other changes
    /// should go through the property.
    /// </summary>
    private int _meleeProgress;

    /// <summary>With the new progress in the weekly game.</summary>
    public event Action<int>? NtfMeleeDlg;

    /// <summary>
    /// Raised when a week has passed, after the week's candy and experience counts were set to 0.
    /// It hands over the whole notice, not just its PassWeek part.
    /// </summary>
    public event Action<CSNtfBody>? WeekNtfDlg;

    /// <summary>
    /// Raised for each notice that carries a week index, even if the index is the one already
    /// known.
    /// </summary>
    public event Action? WeekIndexNtfDlg;

    public event Action<CSNtfReload>? OnReloadNtfDlg;

    public MatchingInfo MatchingInfo { get; } = new();

    /// <summary>
    /// Read from its own singleton at each call, unlike MatchingInfo, which this object creates and
    /// keeps.
    /// </summary>
    public HallTeamInfo TeamInfo => HallTeamInfo.Instance;

    public ChessUnlockInfo ChessUnlockInfo { get; } = new();

    public ChannelBindInfo ChannelBindInfo => ChannelBindInfo.Instance;

    public AppointmentAwardInfo AppointmentAwardInfo => AppointmentAwardInfo.Instance;

    public IPlayerProperty playerProperty { get; } = new();

    /// <summary>Every login replaces the record: who watches it must change over in <see cref="LoginCallback"/>.</summary>
    public PlayerInfo PlayerInfo { get; private set; } = new();

    public string UserId { get; private set; } = "";

    /// <summary>True from a logout to the next login.</summary>
    public bool Offline { get; set; }

    /// <summary>How much candy one donut stands for; with 0 or less, donuts cannot make up for candy.</summary>
    public float DiamondCoefficient { get; private set; } = 1;

    public bool EnableNewPlayerMode { get; private set; } = true;

    public string rivodavuInviteCode { get; private set; } = "";

    public BINDSWITCHTYPE BindSwitchType { get; private set; }

    public string PhoneNumber { get; set; } = "";

    public long BindPhoneNumberTime { get; set; }

    public int WeekIdx { get; private set; }

    public int MeleeBeginWeekDay { get; private set; }

    public int MeleeEndWeekDay { get; private set; }

    public bool MeleeIsAlreadyGet { get; set; }

    public int MeleeProgress
    {
        get => _meleeProgress;
        set
        {
            // Setting the value it already has raises nothing, so a repeated answer from the
            // server does not stir the listeners.
            if (_meleeProgress != value)
            {
                _meleeProgress = value;
                Guarded.Call(NtfMeleeDlg, value);
            }
        }
    }

    /// <summary>The server's name for customer service.</summary>
    public string ServerId { get; } = "def_01";

    public string PldServiceAppId { get; private set; } = "";

    public string PldServiceAppKey { get; private set; } = "";

    /// <summary>The feedback service's token.</summary>
    public string FBToken { get; set; } = "";

    /// <summary>The token's lifetime in seconds.</summary>
    public int FBExpiredTime { get; set; }

    /// <summary>The server time at which the token was obtained.</summary>
    public long FBGotTime { get; set; }

    public string FBApiUrl { get; set; } = "";

    public string FBImUrl { get; set; } = "";

    /// <summary>
    /// With a lifetime of 3600 the limit is 3420 seconds: a token aged 3420 still counts as good,
    /// one aged 3421 as expired. A missing token is expired whatever the times say, and so is one
    /// whose lifetime is shorter than the margin.
    /// </summary>
    public bool IsFBExpired =>
        string.IsNullOrEmpty(FBToken) || FBExpiredTime - FeedbackTokenMarginSeconds < Util.GetSvrUtcTime() - FBGotTime;

    private IDictionary<uint, uint> EggCounts { get; set; } = new Dictionary<uint, uint>();

    private IDictionary<uint, uint> EggLowQualityCounts { get; set; } = new Dictionary<uint, uint>();

    public override void Initialize()
    {
        HallConnector.Instance.Network.RegisterMsgCallback(this);
        HallConnector.Instance.Network.StateChangeCallback += NetWorkStateChange;
    }

    public override void Uninitialize()
    {
        HallConnector.Instance.Network.StateChangeCallback -= NetWorkStateChange;
        HallConnector.Instance.Network.UnregisterMsgCallback(this);
    }

    /// <summary>How often the player has asked this machine for a draw, of whatever size.</summary>
    public uint GetEggCountById(uint id) => EggCounts.TryGetValue(id, out uint count) ? count : 0;

    /// <summary>
    /// A machine without an entry counts as 0, so no entry has to be made beforehand.
    /// </summary>
    public uint GetEggLowQualityCount(uint id) => EggLowQualityCounts.TryGetValue(id, out uint count) ? count : 0;

    /// <summary>Counts one more draw.</summary>
    public void SetEggCountById(uint id) => EggCounts[id] = GetEggCountById(id) + 1;

    /// <summary>
    /// Replaces the count with the given one, whereas SetEggCountById adds one to what is there.
    /// </summary>
    public void SetEggLowQualityCount(uint id, uint count) => EggLowQualityCounts[id] = count;

    private void NetWorkStateChange(NetworkState old, NetworkState state)
    {
        // A broken line ends the matching state here; the other changes of state leave it alone.
        if (state == NetworkState.Disconnected)
        {
            MatchingInfo.StopMatching();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASS_DAY)]
    private void NtfPassDay(CSTcpMsg msg)
    {
        DailyBattleCnt = 0;
        PlayerInfo.IsDailyFirstWin = false;
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASS_WEEK)]
    private void NtfPassWeekChg(CSTcpMsg msg)
    {
        // The two counts are cleared on the client itself, before listeners are told.
        if (msg.Ntf.PassWeek != null)
        {
            playerProperty.SetProperty(PropertyType.PROPERTY_WEEKCANDYCOUNT, 0);
            playerProperty.SetProperty(PropertyType.PROPERTY_WEEKEXPCOUNT, 0);
            Guarded.Call(WeekNtfDlg, msg.Ntf);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_RELOAD)]
    private void NtfChatReload(CSTcpMsg msg)
    {
        if (msg.Ntf.Reload is { } reload)
        {
            EnableNewPlayerMode = reload.EnableNewPlayerMode;
            Guarded.Call(OnReloadNtfDlg, reload);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_WEEK_INDEX)]
    private void NtfWeekIdx(CSTcpMsg msg)
    {
        if (msg.Ntf.WeekIndex is not { } week)
        {
            return;
        }

        // This must be compared before WeekIdx is overwritten below, or a new week would go
        // unnoticed. With 7 stored, a notice of 8 clears the progress and the flag; a second
        // notice of 8 keeps what was gathered since.
        if (week.WeekIndex != WeekIdx)
        {
            // Going past the property keeps NtfMeleeDlg quiet while WeekIdx is still the old one;
            // WeekIndexNtfDlg tells of the change once everything is set.
            _meleeProgress = 0;
            MeleeIsAlreadyGet = false;
        }

        WeekIdx = (int)week.WeekIndex;
        Guarded.Call(WeekIndexNtfDlg);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_BIND_PHONE_NUMBER_SWITCH)]
    private void NtfBindPhoneNumberSwitch(CSTcpMsg msg)
    {
        if (msg.Ntf.BindPhoneNumberSwitch is { } setting)
        {
            Log.Info($"NTF_BIND_PHONE_NUMBER_SWITCH {setting.BindSwitchType}");
            BindSwitchType = setting.BindSwitchType;
        }
    }
}
