/*
 * Records of tutorial steps are kept as a name-to-state dictionary, mirrored in the preferences
 * under the account's key, and sent to the hall server by a polling coroutine. SendGuideRecord
 * stores a record and makes sure the coroutine runs; Upload sends the whole dictionary when online
 * and no request is pending, and the answer removes the names that were sent. Login and Clear
 * replace the dictionary object, which is how a late answer is recognised as stale.
 */
using System.Collections;
using System.Text.Json;

namespace Vexmoor.Client;

/// <summary>The names of the records that no lesson gives.</summary>
public static class GuideRecords
{
    public const string Offered = "FirstGuideView_Enter", Accepted = "FirstGuideView_Confirm", Declined = "FirstGuideView_Cancel";
    public const string Complete = "GuideComplete", InHall = "GuideOver_EnterHall";
}

/// <summary>Tells the hall server how far a new player has come. A record stays in the preferences until it has been answered.</summary>
public sealed class GuideMgr : AccountManager<GuideMgr>
{
    private const string CacheName = "guideRecoredDict";
    private const float PauseSeconds = 0.5f;

    private Dictionary<string, uint> _recordCacheDict = [];
    /// <summary>
    /// True from sending until the answer, which keeps Upload to one request at a time for the
    /// present dictionary.
    /// </summary>
    private bool _isSendMsg;
    private Routine? _updateCoroutine;

    public enum GuideState
    {
        None,
        Run,
        Over,
    }

    public static bool IsExitGuideCache => Instance._recordCacheDict.Count > 0;

    public override void Initialize()
    {
        base.Initialize();
        LoadGuideCacheRecord();
    }

    public override void Uninitialize()
    {
        Clear();
        base.Uninitialize();
    }

    public override void OnLogin(CSRspLogin login) => LoadGuideCacheRecord();

    /// <summary>
    /// Empties memory only. The stored copy stays, and LoadGuideCacheRecord brings unanswered
    /// records back.
    /// </summary>
    public override void Clear()
    {
        _updateCoroutine?.Stop();
        _updateCoroutine = null;
        _recordCacheDict = [];
        _isSendMsg = false;
    }

    public void SendGuideRecord(string guideName, GuideState state)
    {
        AddGuideCacheRecord(guideName, state);
        StartUpdateCoroutine(isAutoDes: false);
    }

    public void AddGuideCacheRecord(string guideName, GuideState state)
    {
        // Repeating a known state writes nothing. With Run stored as 1, another Run is skipped,
        // while Over replaces it with 2 and is stored.
        if (!_recordCacheDict.TryGetValue(guideName, out uint known) || known != (uint)state)
        {
            _recordCacheDict[guideName] = (uint)state;
            Store();
        }
    }

    /// <param name="isAutoDes">The manager ends itself when nothing is left to send.</param>
    public void StartUpdateCoroutine(bool isAutoDes)
    {
        // A coroutine that is already running keeps the isAutoDes it was started with; the new
        // argument is then ignored.
        if (_updateCoroutine is not { IsRunning: true })
        {
            Scheduler.Instance.StartCoroutine(Upload(isAutoDes), ref _updateCoroutine);
        }
    }

    /// <summary>
    /// GuideID comes from the loaded lessons: the five fixed names take 0 to 4 and the nodes
    /// follow, so the third node gets 7. Without a GuideManager it is 0, and GuideName alone tells
    /// the records apart.
    /// </summary>
    public static CSReqGuidReport ReportOf(Dictionary<string, uint> guideDict) => new()
    {
        Guides =
        {
            guideDict.Select(record => new CSDTGuide
            {
                GuideName = record.Key,
                Status = record.Value,
                GuideID = GuideManager.HasInstance ? GuideManager.Instance.GetGuideIndex(record.Key) : 0,
            }),
        },
    };

    private IEnumerator Upload(bool isAutoDes)
    {
        // With isAutoDes false this loops until Clear stops it, so only an auto-ending run reaches
        // DestroyInstance, once the dictionary is empty.
        while (!isAutoDes || _recordCacheDict.Count > 0)
        {
            if (_recordCacheDict.Count > 0 && !_isSendMsg && HallRequest.IsOnline)
            {
                ReqGuideRecord(_recordCacheDict);
                yield return Wait.Seconds(PauseSeconds);
            }

            yield return null;
        }

        DestroyInstance();
    }

    private void ReqGuideRecord(Dictionary<string, uint> guideDict)
    {
        // The names are copied because records may be added before the answer comes, and those
        // must stay for the next request.
        string[] sent = [.. guideDict.Keys];
        _isSendMsg = true;
        HallRequest.Send(new(CSMsgID.REQ_GUID_REPORT) { Req = { GuidReport = ReportOf(guideDict) } },
            then: OnAnswer, options: HallRequestOptions.CanRepeat);

        // The dictionaries are compared by reference. A stale answer leaves _isSendMsg alone too,
        // since the flag now belongs to requests for the new dictionary.
        void OnAnswer(CSTcpMsg? answer)
        {
            // After another login the records may be another account's.
            if (guideDict != _recordCacheDict)
            {
                return;
            }

            _isSendMsg = false;
            // A null answer keeps the records, and with the flag cleared Upload sends them again.
            if (answer != null)
            {
                RemoveGuideCacheRecord(sent);
            }
        }
    }

    private void RemoveGuideCacheRecord(string[] guideNames)
    {
        Array.ForEach(guideNames, name => _recordCacheDict.Remove(name));
        Store();
    }

    private void LoadGuideCacheRecord()
    {
        _isSendMsg = false;
        try
        {
            string stored = Preferences.GetString(GuideManager.GetGuideKey(CacheName), "{}");
            // Stored text of "null" deserializes to null without an exception, hence the fallback
            // to an empty dictionary.
            _recordCacheDict = JsonSerializer.Deserialize<Dictionary<string, uint>>(stored) ?? [];
        }
        catch (JsonException)
        {
            Log.Warning("The stored records of the tutorial are damaged, and are dropped.");
            _recordCacheDict = [];
        }
    }

    private void Store() => Preferences.SetString(GuideManager.GetGuideKey(CacheName), JsonSerializer.Serialize(_recordCacheDict));
}
