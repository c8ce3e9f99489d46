/*
 * Opens the host's feedback form with a token kept in SelfPlayerInfo, and first fetches a new one
 * when that has expired. ReqFeedBack decides, FeedbackForm builds and signs the request, Post
 * sends it on a pool thread, and FetchFeedbackToken waits as a coroutine, stores the answer and
 * goes on to DoReqFeedBack. The screen lock spans the request only.
 */
using System.Collections;

namespace Vexmoor.Client;

public sealed partial class PlatformBridge
{
    private const string FeedbackLockKey = "_req_get_fb_token_";
    private const float FeedbackLockSeconds = 30f;

    private static string FeedbackLanguage => Localization.IsCurrentLanguageTypeIsChines ? "zh-cn" : "en";

    /// <summary>Opens the host's feedback form, after fetching a token if need be. Without a service the host says so.</summary>
    public void ReqFeedBack()
    {
        string service = AppUtil.GetBaseConfigValueByKey("feedbackUrl");
        // A token that has not expired is used again. Without a service address or a key no
        // request can be made or signed, so the form opens with whatever is stored.
        if (!Self.IsFBExpired || service == "" || Self.PldServiceAppKey == "")
        {
            DoReqFeedBack();
            return;
        }

        UIScreenLock.Add(FeedbackLockKey, FeedbackLockSeconds);
        StartRoutine(FetchFeedbackToken($"{service}/Auth/register", FeedbackForm()));
    }

    public void DoReqFeedBack() => AppUtil.ShowFeedBack(Self.FBToken, Self.UserId, Self.FBApiUrl, Self.FBImUrl, FeedbackLanguage);

    private static async Task<string> Post(string address, IEnumerable<KeyValuePair<string, string>> form)
    {
        // The time limit equals that of the screen lock. A timeout, a body over 65536 bytes or a
        // status outside 2xx throws, which FetchFeedbackToken sees as a task that did not succeed.
        using var http = new HttpClient { Timeout = TimeSpan.FromSeconds(FeedbackLockSeconds), MaxResponseContentBufferSize = 1 << 16 };
        using HttpResponseMessage response = await http.PostAsync(address, new FormUrlEncodedContent(form));
        return await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }

    /// <summary>The key goes into the signature only. The service expects the time stamp in local time.</summary>
    private OrderedDictionary<string, string> FeedbackForm()
    {
        string channelUser = ChannelUserId != "" ? ChannelUserId : Self.UserId;
        // The subtraction ignores DateTimeKind, so at UTC+8 the result is 28800 above the Unix
        // time.
        string timeStamp = $"{(long)(DateTime.Now - DateTime.UnixEpoch).TotalSeconds}";
        // The signature must cover the very values sent below, so channelUser and timeStamp are
        // computed once and used in both.
        string signed = $"appid={Self.PldServiceAppId}&appkey={Self.PldServiceAppKey}&channel={GetChannelID()}&channelUserId={channelUser}"
            + $"&gameid={AppUtil.GetCustomerGameId()}&playerid={Self.UserId}&serverid=0&timeStamp={timeStamp}";
        return new()
        {
            ["appid"] = Self.PldServiceAppId,
            ["channel"] = GetChannelID(),
            ["channelUserId"] = channelUser,
            ["gameid"] = AppUtil.GetCustomerGameId(),
            ["level"] = "1",
            ["nick"] = UserName,
            ["playerid"] = Self.UserId,
            ["serverid"] = "0",
            ["timeStamp"] = timeStamp,
            ["sign"] = Utility.GetMd5(signed),
            ["device"] = GetDeviceID(),
            ["system"] = OperatingSystem.IsIOS() ? "ios" : "android",
            ["language"] = FeedbackLanguage,
            ["version"] = "1.1.1.20170526_alpha",
        };
    }

    private IEnumerator FetchFeedbackToken(string address, OrderedDictionary<string, string> form)
    {
        Task<string> post = Task.Run(() => Post(address, form));
        yield return Wait.Until(() => post.IsCompleted);
        // Lifted before the answer is judged, so a failed request unlocks the screen too.
        UIScreenLock.Remove(FeedbackLockKey);
        Dictionary<string, string> answer = ParaseAuthParam(post.IsCompletedSuccessfully ? post.Result : null);
        // The value of data is itself parsed as a second set of pairs; code 200 without any pairs
        // there does not count as success.
        if (answer.GetValueOrDefault("code") == "200" && ParaseAuthParam(answer.GetValueOrDefault("data")) is { Count: > 0 } data)
        {
            Self.FBToken = data.GetValueOrDefault("token", "");
            Self.FBExpiredTime = Number(data.GetValueOrDefault("expired"), 0);
            Self.FBGotTime = Util.GetSvrUtcTime();
            Self.FBApiUrl = data.GetValueOrDefault("api_url", "");
            Self.FBImUrl = data.GetValueOrDefault("im_url", "");
            DoReqFeedBack();
        }
        else if (answer.TryGetValue("msg", out string? reason))
        {
            UIPopupTips.Show(reason);
        }
    }
}
