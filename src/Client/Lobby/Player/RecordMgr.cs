/*
 * Keeps small values in memory as text, in a table keyed first by screen name and then by key. The
 * typed setters format with the invariant culture and end in SetString, and the typed getters
 * parse what GetString finds. SetAccount ties the table to one account, and a tag set through
 * SetRemoveTag shields a name from RemoveRecord.
 */
using System.Globalization;

namespace Vexmoor.Client;

public enum eRecordName
{
    HallMain = 0,
}

public enum eRecordKey
{
    HallMainOptMenu = 0,
    ChatPanel = 1,
    HallMainModelRot = 2,
}

/// <summary>Small states of screens that outlast a visit elsewhere. They stay in memory and belong to one account.</summary>
[AutoCreateSingleton]
public sealed class RecordMgr : MonoSingleton<RecordMgr>
{
    private readonly Dictionary<eRecordName, Dictionary<eRecordKey, string>> _recordDatas = [];
    private readonly HashSet<eRecordName> _tagDontRemove = [];
    private string _accountId = "";

    public void SetString(eRecordName name, eRecordKey key, string value) => _recordDatas.GetOrAdd(name)[key] = value;

    public void SetInt(eRecordName name, eRecordKey key, int value) => SetLong(name, key, value);

    public void SetUint(eRecordName name, eRecordKey key, uint value) => SetLong(name, key, value);

    public void SetLong(eRecordName name, eRecordKey key, long value) => SetString(name, key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(eRecordName name, eRecordKey key, float value) =>
        SetString(name, key, value.ToString(CultureInfo.InvariantCulture));

    public void SetBool(eRecordName name, eRecordKey key, bool value) => SetInt(name, key, value ? 1 : 0);

    public string GetString(eRecordName name, eRecordKey key, out bool haveData, string def = "")
    {
        // Reading adds nothing to the table. Whether the name or only the key is missing, the
        // result is null and so the default.
        string? value = _recordDatas.GetValueOrDefault(name)?.GetValueOrDefault(key);
        haveData = value != null;
        return value ?? def;
    }

    public int GetInt(eRecordName name, eRecordKey key, out bool haveData, int def = 0) => GetNumber(name, key, out haveData, def);

    public uint GetUint(eRecordName name, eRecordKey key, out bool haveData, uint def = 0) => GetNumber(name, key, out haveData, def);

    public long GetLong(eRecordName name, eRecordKey key, out bool haveData, long def = 0) => GetNumber(name, key, out haveData, def);

    public float GetFloat(eRecordName name, eRecordKey key, out bool haveData, float def = 0) => GetNumber(name, key, out haveData, def);

    /// <summary>
    /// Only a stored 1 reads as true. The default travels as 1 or 0, so it passes the same test.
    /// </summary>
    public bool GetBool(eRecordName name, eRecordKey key, out bool haveData, bool def = false) =>
        GetInt(name, key, out haveData, def ? 1 : 0) == 1;

    /// <summary>Does nothing while the name is tagged.</summary>
    public void RemoveRecord(eRecordName name)
    {
        if (!_tagDontRemove.Contains(name))
        {
            _recordDatas.Remove(name);
        }
    }

    public void SetRemoveTag(eRecordName name, bool bDontRemove)
    {
        if (bDontRemove)
        {
            _tagDontRemove.Add(name);
        }
        else
        {
            _tagDontRemove.Remove(name);
        }
    }

    public void SetAccount(string userId)
    {
        if (userId != _accountId)
        {
            _accountId = userId;
            // Tags give no shelter here. The same id again, as on a renewed login, keeps both
            // records and tags.
            _recordDatas.Clear();
            _tagDontRemove.Clear();
        }
    }

    /// <summary>
    /// A missing entry gives the fallback with haveData false. Text that T cannot parse gives it
    /// with haveData true: after SetLong with 3000000000, GetUint returns that number, but GetInt
    /// overflows and returns its default.
    /// </summary>
    private T GetNumber<T>(eRecordName name, eRecordKey key, out bool haveData, T fallback) where T : IParsable<T> =>
        T.TryParse(GetString(name, key, out haveData), CultureInfo.InvariantCulture, out T? number) ? number : fallback;
}
