using System.Globalization;

namespace Vexmoor.Client;

public enum RedPointState
{
    None = 0,
    New = 1,
    Handled = 2,
}

public static class AccountProfileKey
{
    public const string GotGoods = "_goods_got_";
    public const string ExpiredGoods = "__exp_timeout_goods__";
    public const string GoodsSellLeaveOne = "__goods_sell_leave_one_";
}

/// <summary>What an account has seen and chosen on this device, as a file of "key=value" lines. Setting a value does not save it.</summary>
public static class AccountProfile
{
    private const string NewMark = "0";

    private static readonly Dictionary<string, string> Entries = [];
    private static string? _account;
    private static string? _path;

    public static event Action<string, RedPointState>? RedPointStateChangeCallback;

    /// <summary>The user id, or null for none. A change saves the old account's profile and loads the new one's.</summary>
    public static string? Accout
    {
        get => _account;
        set
        {
            if (value != _account)
            {
                Save();
                _account = value;
                _path = string.IsNullOrEmpty(value) ? null : PathOf(value);
                Load();
                Singletons.Created(Close);
            }
        }
    }

    /// <summary>Names an account among all that this device has seen. Two servers may use the same id.</summary>
    public static string KeyOf(string userId) => Utility.GetMd5(AppUtil.GetServerKey() + userId);

    public static void Save()
    {
        if (_path is { } path)
        {
            IEnumerable<string> lines = Entries.Select(entry => $"{entry.Key}={entry.Value.Replace("\n", "\\n")}");
            WarnOnFailure(() => Utility.SafeWriteAllLines(path, lines));
        }
    }

    /// <summary>Without an account the entries stay as they are.</summary>
    public static void Load()
    {
        if (_path is { } path)
        {
            Entries.Clear();
            WarnOnFailure(() => Array.ForEach(Utility.SafeReadAllLines(path), ReadLine));
        }
    }

    public static string GetProfileString(string name, string def = "") => Entries.GetValueOrDefault(name, def);

    public static int GetProfileInt(string key, int def = 0) => GetNumber(key, def);

    public static uint GetProfileUint(string key, uint def = 0) => GetNumber(key, def);

    public static long GetProfileLong(string key, long def = 0) => GetNumber(key, def);

    public static void SetProfileString(string key, string value) => Entries[key] = value;

    public static void SetProfileInt(string key, int value) => SetProfileLong(key, value);

    public static void SetProfileUint(string key, uint value) => SetProfileLong(key, value);

    public static void SetProfileLong(string key, long value) => Entries[key] = value.ToString(CultureInfo.InvariantCulture);

    /// <summary>Does nothing for a red point that exists, also a handled one.</summary>
    public static void AddRedPoint(string? name)
    {
        if (!string.IsNullOrEmpty(name) && Entries.TryAdd(name, NewMark))
        {
            RedPointStateChangeCallback?.Invoke(name, RedPointState.New);
        }
    }

    public static RedPointState GetRedPointState(string? name) => Entries.GetValueOrDefault(name ?? "") switch
    {
        null => RedPointState.None,
        NewMark => RedPointState.New,
        _ => RedPointState.Handled,
    };

    public static void HandleRedPoint(string? name)
    {
        if (!string.IsNullOrEmpty(name))
        {
            Entries[name] = "1";
            RedPointStateChangeCallback?.Invoke(name, RedPointState.Handled);
        }
    }

    /// <summary>Some red point whose name begins like this is new.</summary>
    public static bool CheckRedPoint(string pattern) =>
        Entries.Any(entry => entry.Value == NewMark && entry.Key.StartsWith(pattern, StringComparison.Ordinal));

    // Few players log out before they quit, and not every mark is saved when it is set.
    private static void Close()
    {
        Save();
        _account = _path = null;
        Entries.Clear();
    }

    private static T GetNumber<T>(string key, T fallback) where T : IParsable<T> =>
        T.TryParse(Entries.GetValueOrDefault(key), CultureInfo.InvariantCulture, out T? number) ? number : fallback;

    private static void ReadLine(string line)
    {
        if (line.Split('=', 2, StringSplitOptions.TrimEntries) is [{ Length: > 0 } key, { Length: > 0 } value])
        {
            Entries[key] = value.Replace("\\n", "\n");
        }
    }

    private static string PathOf(string account)
    {
        string folder = Path.Combine(DesktopAccounts.Home, "AccountProfile");
        string path = Path.Combine(folder, $"{KeyOf(account)}.dat");

        // Earlier versions named the file by the id alone. The first account that asks for it takes it over.
        string old = Path.Combine(folder, $"{Path.GetFileName(account)}.dat");
        if (!File.Exists(path) && File.Exists(old))
        {
            WarnOnFailure(() => File.Move(old, path));
        }

        return path;
    }

    // The profile only holds marks; losing them must not stop a login or an award.
    private static void WarnOnFailure(Action access)
    {
        try
        {
            access();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The account's profile could not be read or written: {exception.Message}");
        }
    }
}
