using System.Text;

namespace Vexmoor.Client;

/// <summary>
/// Texts that the hall server sends in place of the shipped ones: kept on the disk by digest, fetched a few keys at a time.
/// </summary>
public sealed class ServerLocalizationManager : Singleton<ServerLocalizationManager>, ILocalizationExt
{
    private const int MaxRequests = 10;

    private readonly OrderedDictionary<string, PbNetResHolder<LanguageData>> _keyDict = [];
    private int _reqContentCnt;

    /// <summary>Without one, only what lies on the disk is used.</summary>
    public ITextServer? Server
    {
        get;
        set
        {
            field?.TextsArrived -= OnTexts;
            field?.DigestsArrived -= OnDigests;
            field = value;
            field?.TextsArrived += OnTexts;
            field?.DigestsArrived += OnDigests;
        }
    }

    public static string GetFileNameByKey(string key) => Convert.ToBase64String(Encoding.UTF8.GetBytes(key));

    public override void Initialize() => Localization.Instance.RegisterExtLocalization(this);

    public override void Uninitialize()
    {
        Server = null;
        Localization.Instance.UnregisterExtLocalization(this);
    }

    public bool GetText(string language, string key, out string text)
    {
        text = "";
        if (Texts(key) is not { } texts)
        {
            return false;
        }

        int position = GetLanguageIdx(language);
        if (position < 0 || position >= texts.Count)
        {
            return false;
        }

        text = texts[position];
        return true;
    }

    /// <summary>-1 for a language that the server does not list.</summary>
    public int GetLanguageIdx(string languageName) => Texts(Localization.ColumnsKey)?.IndexOf(languageName) ?? -1;

    /// <summary>Takes the digest of every key that the server holds; all other keys are dropped.</summary>
    public void UpdateMd5List(IReadOnlyDictionary<string, string> md5List)
    {
        _reqContentCnt = 0;
        foreach (string gone in _keyDict.Keys.Where(key => !md5List.ContainsKey(key)).ToArray())
        {
            _keyDict.Remove(gone);
        }

        foreach ((string key, string md5) in md5List)
        {
            _keyDict.TryAdd(key, new PbNetResHolder<LanguageData>(GetFileNameByKey(key)));
            _keyDict[key].SetMd5(md5);
        }

        Localization.Instance.NotifyDataChange();
        ReqGetLanguageDataIfNeeded(0.01f);
    }

    /// <summary>Seconds that the login should wait for the texts still to come.</summary>
    public float GetEstimateUpdateTime() => Math.Min(1.5f, 0.2f * StaleKeys().Count());

    private IList<string>? Texts(string key) =>
        _keyDict.TryGetValue(key, out PbNetResHolder<LanguageData>? holder) ? holder.Data?.Languages : null;

    private IEnumerable<string> StaleKeys() => _keyDict.Where(entry => entry.Value.NeedUpdate).Select(entry => entry.Key);

    private void ReqGetLanguageDataIfNeeded(float delay)
    {
        var request = new CSReqGetLanguageData { Kyes = { StaleKeys().Take(Math.Max(2, _keyDict.Count / 5 + 1)) } };
        if (_reqContentCnt >= MaxRequests || request.Kyes.Count == 0)
        {
            return;
        }

        _reqContentCnt++;
        Scheduler.Instance.AddSingleTask(() => Server?.RequestTexts(request), delay);
    }

    private void OnDigests(CSNtfLanguageMd5List notice) => UpdateMd5List(notice.List);

    private void OnTexts(CSRspGetLanguageData answer)
    {
        foreach ((string key, LanguageData data) in answer.Datas)
        {
            _keyDict.GetValueOrDefault(key)?.SetData(data);
        }

        if (answer.Datas.Count > 0)
        {
            ReqGetLanguageDataIfNeeded(0.05f);
        }

        Localization.Instance.NotifyDataChange();
    }
}
