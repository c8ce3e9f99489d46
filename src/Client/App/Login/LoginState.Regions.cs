/*
 * Obtains the list of regions and settles which of them gives the hall its address. GetRegions
 * takes the list from a developer's override file, from memory while it is fresh, or from a
 * download. Success on each path ends in OnGetRecommendRegion, which marks the stage as done and
 * decides whether the login runs on or waits for the button. The chosen name is kept in the
 * preferences, while the list is dropped whenever the login state is entered or left.
 */
using System.Collections;

namespace Vexmoor.Client;

public sealed partial class LoginState
{
    private const string RegionPreference = "SelectRegion";
    private const string OverrideFile = "vexmoor_svrurl.txt";
    private const double RegionsFreshSeconds = 600;
    private const float PingSeconds = 2.2f;

    private readonly GateDownload _regionsDownload = new();
    /// <summary>
    /// The time of the last good download; a list from the kept copy does not set it. While it is
    /// null, the age comparison is false and the list is downloaded.
    /// </summary>
    private double? _preUpdateRegionsTime;

    /// <summary>None outside this state, and until the list has been fetched.</summary>
    public static GameRegion[]? RegiosInfo { get; set; }

    /// <summary>The region with the shortest ping; none before it was measured.</summary>
    public string? RecommendRegion { get; set; }

    /// <summary>Outlasts the run; empty until one is chosen.</summary>
    public string SelectRegionName
    {
        get => Preferences.GetString(RegionPreference);
        set
        {
            // Only a changed name is saved and moves the hall's address; the screen is refreshed
            // either way.
            if (value != SelectRegionName)
            {
                Preferences.SetString(RegionPreference, value);
                Preferences.Save();
                UpdateServerAddressFromSelectRegion();
            }

            UILogin.Instance?.RefreshRegionInfo();
        }
    }

    /// <summary>
    /// Falls back to the first region if the saved name is empty or no longer listed, so an address
    /// is available before any choice.
    /// </summary>
    public GameRegion? SelectRegion => GetGameRegionByRegionName(SelectRegionName) ?? RegiosInfo?.FirstOrDefault();

    /// <summary>
    /// Tests the saved name and not SelectRegion, whose fallback would make every list look chosen.
    /// </summary>
    public bool CanAutoLogin => Bridge.LastLoginChannelId != PlatformBridge.NoChannel && SelectRegionName != "";

    public GameRegion? GetGameRegionByRegionName(string name) =>
        name == "" ? null : RegiosInfo?.FirstOrDefault(region => region.region == name);

    /// <summary>The region's first host, if it can be pinged: an address or a ".com" name. Any other host names a gateway.</summary>
    public string? GetRegionIpWithRegionName(string name)
    {
        string host = new UrlPort(GetGameRegionByRegionName(name)?.serverurl.Split(';')[0]).Url;
        return NetworkUtil.IsIPAdress(host) || host.Contains(".com") ? host : null;
    }

    /// <summary>-1 without a list.</summary>
    public int GetGameRegionsCountByFlag(string flag) => RegiosInfo?.Count(region => region.flag == flag) ?? -1;

    public void UpdateServerAddressFromSelectRegion()
    {
        if (SelectRegion is { } region)
        {
            Hall.InitSvrRegion(region);
        }
    }

    public void SetForceRegion(string url)
    {
        // The list of one region without a name works through the fallback in SelectRegion, so the
        // address takes the usual path to the hall.
        RegiosInfo = [new GameRegion { serverurl = url }];
        UpdateServerAddressFromSelectRegion();
    }

    /// <summary>None unless it is a list of regions that each have an address.</summary>
    private static GameRegion[]? ParseRegions(byte[]? json) =>
        GateDownload.Parse<GameRegion[]>(json) is [_, ..] regions && regions.All(IsComplete) ? regions : null;

    /// <summary>
    /// JSON can leave fields null whatever their declared type. One incomplete entry rejects the
    /// whole list. Of several addresses split by ";", only the first is checked.
    /// </summary>
    private static bool IsComplete(GameRegion? region) =>
        region is { region: not null, flag: not null, serverurl: { } addresses } && new UrlPort(addresses.Split(';')[0]).IsValid;

    private void GetRegions()
    {
        Prompt("Login_41");
        // The file counts only for developers, and a blank one is ignored.
        if (AppUtil.IsDeveloper && Utility.SearchPersistentText(OverrideFile)?.Trim() is { Length: > 0 } forced)
        {
            Log.Warning($"{OverrideFile} replaces the server's address.");
            SetForceRegion(forced);
            OnGetRecommendRegion();
        }
        else if (RegiosInfo != null && Time.Real - _preUpdateRegionsTime < RegionsFreshSeconds)
        {
            // Reached when a failed connection took this stage back: the list is still in memory,
            // and one younger than 600 seconds is not fetched again.
            OnGetRecommendRegion();
        }
        else
        {
            RunStage(DownloadRegions());
        }
    }

    private IEnumerator DownloadRegions()
    {
        string fileName = $"{AppUtil.GetCdnFileName()}.txt";
        yield return _regionsDownload.Fetch(fileName);
        if (ParseRegions(_regionsDownload.Bytes) is { } regions)
        {
            RegiosInfo = regions;
            _preUpdateRegionsTime = Time.Real;
            _regionsDownload.KeepCopy();
            // Pings are measured only for a player who still has to choose; one who logs in
            // automatically is not kept waiting.
            if (!CanAutoLogin && regions.Length > 1)
            {
                _login.ShowLoginButton(false);
                yield return FindNearestRegion(regions);
            }
        }
        else if (ParseRegions(_regionsDownload.TakeCopy()) is { } stored)
        {
            RegiosInfo = stored;
        }
        else
        {
            // Either calls DoLogin again, which comes back to this stage because it is not marked
            // as done, or asks the player first.
            _regionsDownload.Fail(DoLogin);
            yield break;
        }

        OnGetRecommendRegion();
    }

    private IEnumerator FindNearestRegion(GameRegion[] regions)
    {
        RecommendRegion = null;
        // A region must beat Lost to be recommended, so one without an answer is not. On equal
        // times the earlier region stays.
        int best = IpAddressProbe.Lost;
        foreach (GameRegion region in regions)
        {
            if (GetRegionIpWithRegionName(region.region) is not { } host)
            {
                continue;
            }

            var probe = new IpAddressProbe(host, port: 0, times: 1, _ => { }, PingSeconds);
            yield return Wait.Until(probe.CheckCompleted);
            if (probe.Time < best)
            {
                best = probe.Time;
                RecommendRegion = region.region;
            }
        }

        // An earlier choice outranks the ping. If no region could be measured, the first one is
        // taken.
        if (SelectRegionName == "")
        {
            SelectRegionName = RecommendRegion ?? regions[0].region;
        }
    }

    private void OnGetRecommendRegion()
    {
        // The only region counts as chosen, or the login would never start by itself.
        if (SelectRegionName == "" && RegiosInfo is [var only])
        {
            SelectRegionName = only.region;
        }

        // Sets the flag without Complete, because the login may have to wait for the player here.
        LoginStage |= eLoginStage.GetGateAddr;
        UpdateServerAddressFromSelectRegion();
        Prompt("Login_42");
        _login.RefreshRegionInfo();

        // The next stage being done already means that the login passed this point earlier in the
        // visit, so a retry needs no button.
        bool hasStartedAlready = !Lacks(eLoginStage.GetAccAddr);
        // Two regions, or one region with two channels, leave something to choose. After a pass
        // through the logout the player is not asked again.
        bool hasChoice = !_autoLoginThisTime && (RegiosInfo is not [_] || AppUtil.GetLoginChannels().Length > 1);
        if (hasStartedAlready)
        {
            DoLogin();
        }
        else if (CanAutoLogin)
        {
            Bridge.SelectChannelId = DesktopAccounts.WayIn(Bridge.LastLoginChannelId, Bridge.GetChannelTypes());
            DoLogin();
        }
        else if (hasChoice || !Bridge.AccountAutoLogin)
        {
            _login.ShowLoginButton(true);
        }
        else
        {
            DoLogin();
        }
    }
}
