/*
 * Spreads a login answer over the player's record, the bag, the account managers and the counters,
 * and clears account data when the account goes. Login rejects an incomplete answer before Fill
 * changes anything, and runs LoginCallback last. Fill compares the new id with the old UserId to
 * tell a renewed login from a change of account, and calls ForgetAccount itself if the earlier
 * account was not logged out. Logout leaves UserId in place, so that comparison still works at the
 * next login.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using static Vexmoor.Client.PropertyType;

namespace Vexmoor.Client;

// Hands the login answer to everything that keeps account data, and takes that data away again.
public sealed partial class SelfPlayerInfo
{
    /// <summary>
    /// Used when the text has fewer than three parts or one of them is no whole number. It equals
    /// 16:00:01, as 16 * 3600 + 1 = 57601; likewise "05:30:00" parses to 18000 + 1800 = 19800.
    /// </summary>
    private const int FallbackRefreshSeconds = 57601;

    /// <summary>At the end of every login, when all managers are filled.</summary>
    public event Action<CSRspLogin?>? LoginCallback;

    /// <summary>Just before <see cref="LoginCallback"/>, when the account is not the one of the last login.</summary>
    public event Action? AccountChangeCallback;

    /// <summary>An answer that lacks one of these records counts as a failed login.</summary>
    public static bool IsComplete([NotNullWhen(true)] CSRspLogin? login) =>
        login is { Id.Length: > 0, Base: not null, Stat: not null, Extra: not null, Activity: not null, Melee: not null };

    /// <exception cref="ArgumentException">The answer is not <see cref="IsComplete">complete</see>; nothing was changed.</exception>
    public void Login(CSRspLogin? rspLogin)
    {
        // Null skips the filling but still reaches the listeners of LoginCallback, which must be
        // ready for it.
        if (rspLogin != null)
        {
            Fill(IsComplete(rspLogin) ? rspLogin : throw new ArgumentException("The login answer is incomplete.", nameof(rspLogin)));
        }

        Guarded.Call(LoginCallback, rspLogin);
    }

    /// <summary>Clears every manager's account data and saves the profile.</summary>
    public void Logout()
    {
        // Set before the clearing, so the managers already see the player as offline. It also
        // tells the next Fill that the old account has been forgotten.
        Offline = true;
        ForgetAccount();
    }

    /// <summary>Seconds after midnight UTC, from "hh:mm:ss".</summary>
    internal static int ParseRefreshTime(string text) =>
        text.Split(':') is [var h, var m, var s, ..] && int.TryParse(h, out int hours) && int.TryParse(m, out int minutes)
            && int.TryParse(s, out int seconds)
            ? hours * 3600 + minutes * 60 + seconds
            : FallbackRefreshSeconds;

    // A new window asks again for a rating.
    private static void RememberRatingWindow(long begin, long end)
    {
        const string BeginKey = "CommentBeginTime";
        const string EndKey = "CommentEndTime";
        string beginText = begin.ToString(CultureInfo.InvariantCulture);
        string endText = end.ToString(CultureInfo.InvariantCulture);
        // Both ends must match for the answered mark to stay; moving just one of them counts as a
        // new window.
        if (Preferences.GetString(BeginKey) == beginText && Preferences.GetString(EndKey) == endText)
        {
            return;
        }

        Preferences.SetInt(UIPopupRating.AnsweredKey, 0);
        Preferences.SetString(BeginKey, beginText);
        Preferences.SetString(EndKey, endText);
        Preferences.Save();
    }

    /// <summary>
    /// Builds the record without touching the current one, so Fill can swap it in with a single
    /// assignment. The shown items are copied into a dictionary of their own, apart from the one in
    /// the answer.
    /// </summary>
    private static PlayerInfo MakeRecord(CSRspLogin login)
    {
        // Parsed once, so the seconds and the displayed time in the record come from the same
        // value.
        int refreshTime = ParseRefreshTime(login.RefreshTimeDaily);
        var record = new PlayerInfo
        {
            UserId = login.Id,
            UserName = login.UsrName,
            curShowItems = new Dictionary<uint, uint>(login.Base.CurShowItems),
            BubbleId = login.Base.ChatBubble,
            headIconId = login.Base.HeadPic,
            SceneId = login.Base.Scene,
            IsDailyFirstWin = login.Extra.DailyFirstWin,
            ServerRefreshTime = refreshTime,
            ServerRefreshLocalTime = Util.GetTimeDateFormat(refreshTime),
            RefreshTimeWeekly = (int)login.RefreshTimeWeekly,
            expBonus = login.Extra.ExpBonus,
            candyBonus = login.Extra.CandyBonus,
            historyPvp = login.Extra.HistoryPvp,
            Level = login.Base.Level,
            CurExp = login.Base.Exp,
            season = login.Season,
            permission = login.Permission,
            CommentBeginTime = login.CommentBeginTime,
            CommentEndTime = login.CommentEndTime,
        };
        record.FillStat(login.Stat);
        return record;
    }

    // The order counts: the bag reads the record and the profile, and the managers read all three.
    private void Fill(CSRspLogin login)
    {
        // Must be worked out before UserId is overwritten below; the level and the account-change
        // event depend on it at the end.
        bool isOtherAccount = login.Id != UserId;
        // After a Logout the data is already gone, so only a direct switch from one account to
        // another clears it here.
        if (isOtherAccount && UserId != "" && !Offline)
        {
            ForgetAccount();
        }

        // Read before ClearProperty wipes it. It is used only when the same account logs in again.
        long lastLevel = playerProperty.GetProperty(PROPERTY_LEVEL);
        Offline = false;
        UserId = login.Id;
        Util.SetSvrUtcTime(login.ServerTime);
        // The level property is set again only in FillCounters, after the managers have run. Until
        // then, the new level is to be read from PlayerInfo.Level.
        playerProperty.ClearProperty();
        PlayerInfo = MakeRecord(login);
        FillOwnFields(login);
        RememberRatingWindow(login.CommentBeginTime, login.CommentEndTime);
        AccountProfile.Accout = UserId;
        // Keeps the screen records when the same account logs in again without a Logout between;
        // after a Logout they are already dropped.
        RecordMgr.Instance.SetAccount(UserId);
        FillAdverts(login.Ads);
        MatchingInfo.StopMatching();
        GameSettings.Instance.ShieldPrivate = login.Extra.ChatShielding;
        BagDataMgr.Instance.InitByLogin(login);
        ChessUnlockInfo.Login(login);
        AccountManagers.ForEach(manager => manager.OnLogin(login));
        Guarded.Call(TellHost, login);
        // For the same account going from level 7 to 8, the old level passed is 7, so listeners
        // see the rise. For another account at level 30 it is 30, so they see none.
        FillCounters(login.Extra, isOtherAccount ? PlayerInfo.Level : lastLevel);
        if (isOtherAccount)
        {
            Guarded.Call(AccountChangeCallback);
        }
    }

    private void FillOwnFields(CSRspLogin login)
    {
        CSDTExtra extra = login.Extra;
        PldServiceAppId = login.ServiceAppId;
        PldServiceAppKey = login.ServiceKey;
        DiamondCoefficient = login.DiamondCoefficient;
        WeekIdx = (int)extra.WeekIndex;
        MeleeBeginWeekDay = (int)login.Melee.MeleeBeginWeekDay;
        MeleeEndWeekDay = (int)login.Melee.MeleeEndWeekDay;
        _meleeProgress = (int)login.Melee.Progress;
        MeleeIsAlreadyGet = login.Melee.GetAward;
        rivodavuInviteCode = extra.RivodavuInviteCode;
        EggCounts = extra.EggCount;
        EggLowQualityCounts = extra.EggLowQualityCounts;
        EnableNewPlayerMode = extra.EnableNewPlayerMode;
        // The setter also stores the badge's state in the preferences, unless the value is null.
        FunctionSwitch = login.ChannelFunction;
        // 0 means that no birthday is given: CurAge is then 0 and the parameterless CheckAgeOk
        // returns false.
        _utcBirthday = login.Base.Birthday;
        // The count that CheckGameRoundLimit compares with the limit for the player's age.
        DailyBattleCnt = login.Stat.CompetitionCntDaily;
        TagInfoReported = extra.CompleteInfoInput;
        PhoneNumber = extra.PhoneNumber;
        BindPhoneNumberTime = extra.BindPhoneNumberTime;
    }

    private void FillCounters(CSDTExtra extra, long lastLevel)
    {
        // Listeners take a rise for a level-up, which a login by itself is not.
        playerProperty.SetProperty(PROPERTY_LEVEL, PlayerInfo.Level, lastLevel);
        playerProperty.SetProperty(PROPERTY_SETNAMECOUNT, extra.SetNameCount);
        playerProperty.SetProperty(PROPERTY_WEEKCANDYCOUNT, extra.EvalWeekMoney);
        playerProperty.SetProperty(PROPERTY_MAXWEEKCANDYCOUNT, extra.EvalWeekMoneyLimit);
        playerProperty.SetProperty(PROPERTY_FANSCOUNT, extra.FansCount);
        playerProperty.SetProperty(PROPERTY_WEEKEXPCOUNT, extra.WeekExp);
        // This limit comes from the game's configuration, unlike the other counters, which come
        // from the login answer.
        playerProperty.SetProperty(PROPERTY_MAXWEEKEXPCOUNT, CfgDataMgr.Instance.CommonCfgInfo.WeekExpLimit);
        playerProperty.SetProperty(PROPERTY_MAXPVPCOMBAT, extra.HistoryPvpShowLimit);
    }

    /// <summary>
    /// Shared by Logout and a direct change of account. The bag and the chess unlocks are cleared
    /// by calls of their own, just as Fill fills them outside the loop over the managers. State
    /// added to Fill that belongs to an account needs its reset here too, unless the next Fill
    /// overwrites it.
    /// </summary>
    private void ForgetAccount()
    {
        // Moves the screen records off the old account, which drops them even where a tag protects
        // them from RemoveRecord.
        RecordMgr.Instance.SetAccount("");
        AccountManagers.ForEach(manager => manager.Clear());
        BagDataMgr.Instance.ForgetAccount();
        ChessUnlockInfo.Logout();
        BindSwitchType = BINDSWITCHTYPE.BINDSWITCHTYPE_NULL;
        FBToken = "";
        _requestedName = "";
        AccountProfile.Accout = null;
    }
}
