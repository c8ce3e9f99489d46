using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vexmoor.Engine;

/// <summary>
/// The player's small settings. They are kept in memory and written within a second of a change, or by <see cref="Save"/>.
/// A value read as another type than it was written gives the default.
/// </summary>
public static class Preferences
{
    private static Dictionary<string, object>? _values;
    private static string _path = "";
    private static bool _isChanged;
    private static double _nextSave;

    static Preferences()
    {
        FrameLoop.Add(FramePhase.EndOfFrame, SaveWhenDue);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Save();
    }

    private static Dictionary<string, object> Values => _values ??= Read(_path = Path.Combine(Folders.Persistent, "preferences.json"));

    public static bool HasKey(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int fallback = 0) => Get(key, fallback);

    public static float GetFloat(string key, float fallback = 0f) => Get(key, fallback);

    public static string GetString(string key, string fallback = "") => Get(key, fallback);

    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetFloat(string key, float value) => Set(key, value);

    public static void SetString(string key, string value) => Set(key, value);

    /// <summary>A failure is logged; the values stay in memory and the old file stays whole.</summary>
    public static void Save()
    {
        if (!_isChanged)
        {
            return;
        }

        var file = new JsonObject();
        foreach ((string key, object value) in Values.OrderBy(entry => entry.Key, StringComparer.Ordinal))
        {
            file[key] = new JsonArray(value.GetType().Name, Convert.ToString(value, CultureInfo.InvariantCulture));
        }

        try
        {
            _isChanged = false;
            SafeFile.Write(_path, JsonSerializer.SerializeToUtf8Bytes(file));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings cannot be saved to '{_path}'. {exception.Message}");
        }
    }

    /// <summary>Saves and unloads; the next access reads the file in the current player's folder.</summary>
    public static void Reload()
    {
        Save();
        _values = null;
    }

    private static T Get<T>(string key, T fallback) => Values.GetValueOrDefault(key) is T value ? value : fallback;

    private static void Set<T>(string key, T value)
        where T : notnull, IEquatable<T>
    {
        if (Values.GetValueOrDefault(key) is T old && old.Equals(value))
        {
            return;
        }

        Values[key] = value;
        _isChanged = true;
    }

    // A slider changes its setting in every frame; once a second is enough for the disk.
    private static void SaveWhenDue()
    {
        if (!_isChanged || Time.Unscaled < _nextSave)
        {
            return;
        }

        _nextSave = Time.Unscaled + 1.0;
        Save();
    }

    private static Dictionary<string, object> Read(string path)
    {
        try
        {
            return File.Exists(path) ? JsonNode.Parse(File.ReadAllBytes(path))!.AsObject().ToDictionary(entry => entry.Key, ReadValue) : [];
        }
        catch (Exception exception)
        {
            Log.Error($"The settings in '{path}' cannot be read, so the defaults hold. {exception.Message}");
            Guarded.Call(() => File.Copy(path, path + ".damaged", overwrite: true));
            return [];
        }
    }

    private static object ReadValue(KeyValuePair<string, JsonNode?> entry)
    {
        string text = (string)entry.Value![1]!;
        return (string?)entry.Value[0] switch
        {
            nameof(Int32) => int.Parse(text, CultureInfo.InvariantCulture),
            nameof(Single) => float.Parse(text, CultureInfo.InvariantCulture),
            _ => (object)text,
        };
    }
}
