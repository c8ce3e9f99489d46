using System.Text.RegularExpressions;

namespace Vexmoor.Client;

/// <summary>
/// The player's language, and the text of every key in it. "[Click|Tap]" in a text of the language file stands for its first part with
/// a mouse, and for its second with fingers.
/// </summary>
[AutoCreateSingleton]
[ResourceConfig("Common/Localization", useBundle: false)]
public sealed partial class Localization : ResourceSingleton<Localization>, IStoredAsset
{
    public const string ResPath = "Config/Localization";

    /// <summary>The row of the tables' texts that names their columns.</summary>
    public const string ColumnsKey = "Language_Info";

    private const string PreferenceKey = "_use_language__";

    private readonly List<KeyValuePair<string, string>> _textList = [];
    private readonly Dictionary<string, string> _textDict = [];
    private readonly Dictionary<string, string> _cfgColumn = [];
    private readonly List<ILocalizationExt> _extensions = [];
    private IReadOnlyDictionary<string, List<string>>? _cfgTxtDic;
    private GameLanguage[] _supported = [];
    private List<(SystemLanguage Language, string DisplayName)>? _supportedList;
    private string _curLanguage = "";

    /// <summary>Raised whenever texts may have changed. Widgets that are bound to a key follow by themselves.</summary>
    public event Action? DataChgDlg;

    /// <summary>The channel's languages, "english,chinese", set before the start. When it is empty the host's list counts.</summary>
    public static string CfgLanguages { get; set; } = "";

    public static bool IsCurrentLanguageTypeIsChines =>
        Instance.CurrentLanguageType is SystemLanguage.Chinese or SystemLanguage.ChineseSimplified or SystemLanguage.ChineseTraditional;

    public string DefaultLanguage { get; init; } = GameLanguage.English.Name;

    /// <summary>The name of the language file. <see cref="SetLanguage"/> is the way to switch.</summary>
    public string CurrentLanguage
    {
        get => _curLanguage;
        set
        {
            if (_curLanguage == value)
            {
                return;
            }

            _curLanguage = value;
            ReloadLanguage();
        }
    }

    /// <summary>The player uses fingers, and no mouse.</summary>
    public bool IsForTouch
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            FillTexts();
            NotifyDataChange();
        }
    }

    public SystemLanguage CurrentLanguageType { get; private set; } = SystemLanguage.Unknown;

    [GeneratedRegex(@"\[([^\[\]|]*)\|([^\[\]|]*)\]")]
    private static partial Regex PointerWords { get; }

    public string CurrentLanguageText => Supported(CurrentLanguageType)?.DisplayName ?? "";

    /// <summary>The short code that servers and web addresses take.</summary>
    public string CurrentLanguageSimple => (Supported(CurrentLanguageType) ?? GameLanguage.English).Code;

    public static Asset Read(BinaryReader reader) => new Localization { DefaultLanguage = reader.ReadString() };

    public override void Initialize()
    {
        _supported = GameLanguage.Parse(string.IsNullOrEmpty(CfgLanguages) ? AppUtil.GetSupportLanguages() : CfgLanguages);
        _supportedList = null;
        int saved = Preferences.GetInt(PreferenceKey, -1);
        CurrentLanguageType = GetCanUseLanguage(saved == -1 ? Device.Language : (SystemLanguage)saved);
        _curLanguage = GetLanguage(CurrentLanguageType);
        ResUtility.ResUpdateCallback += ReloadLanguage;
        DisplayNameAttribute.Translate = GetText;
        ReloadLanguage();
    }

    public override void Uninitialize()
    {
        ResUtility.ResUpdateCallback -= ReloadLanguage;
        DisplayNameAttribute.Translate = null;
        _curLanguage = "";
        _textList.Clear();
        _textDict.Clear();
    }

    /// <summary>Switches and saves the choice. False for the present language and for one that is not offered.</summary>
    public bool SetLanguage(SystemLanguage language)
    {
        if (language == CurrentLanguageType || GetCanUseLanguage(language) != language)
        {
            return false;
        }

        CurrentLanguageType = language;
        Preferences.SetInt(PreferenceKey, (int)language);
        Preferences.Save();
        CurrentLanguage = GetLanguage(language);
        return true;
    }

    public IReadOnlyList<(SystemLanguage Language, string DisplayName)> GetSupportLanguages() =>
        _supportedList ??= [.. _supported.Select(language => (language.Type, language.DisplayName))];

    /// <summary>That language if it is offered, else English if that is, else the first on offer.</summary>
    public SystemLanguage GetCanUseLanguage(SystemLanguage language) =>
        (Supported(language == SystemLanguage.Chinese ? SystemLanguage.ChineseSimplified : language) ?? Supported(SystemLanguage.English)
            ?? _supported[0]).Type;

    public string GetLanguage(SystemLanguage language) => Supported(language)?.Name ?? DefaultLanguage;

    public void ReloadLanguage()
    {
        _textList.Clear();
        if (!string.IsNullOrEmpty(_curLanguage))
        {
            new ByteReader(ResUtility.ReadChecked($"{ResPath}/{_curLanguage}", Unscramble)).ReadKeyValueList(_textList);
        }

        FillTexts();
        PickColumn();
        NotifyDataChange();
    }

    /// <summary>Installs the tables' texts: for each key one text a column. They come before those of the language file.</summary>
    public void InitCfgTxtDic(IReadOnlyDictionary<string, List<string>>? table)
    {
        _cfgTxtDic = table;
        PickColumn();
    }

    public void RegisterExtLocalization(ILocalizationExt extension)
    {
        _extensions.Add(extension);
        NotifyDataChange();
    }

    public void UnregisterExtLocalization(ILocalizationExt extension)
    {
        _extensions.Remove(extension);
        NotifyDataChange();
    }

    public void NotifyDataChange()
    {
        Text.Translate = static key => GetText(key);
        Guarded.Call(DataChgDlg);
    }

    private static byte[] Unscramble(byte[] file) =>
        System.Text.Unicode.Utf8.IsValid(Utility.SelfXorCrypt(file)) && file.Contains((byte)'=')
            ? file
            : throw new InvalidDataException("It is no language file.");

    private GameLanguage? Supported(SystemLanguage type) => Array.Find(_supported, language => language.Type == type);

    private void FillTexts()
    {
        _textDict.Clear();
        foreach ((string key, string text) in _textList)
        {
            _textDict[key] = PointerWords.Replace(text, IsForTouch ? "$2" : "$1");
        }
    }

    private void PickColumn()
    {
        _cfgColumn.Clear();
        if (_cfgTxtDic?.GetValueOrDefault(ColumnsKey)?.IndexOf(_curLanguage) is not (>= 0 and int column))
        {
            return;
        }

        foreach ((string key, List<string> row) in _cfgTxtDic.Where(entry => column < entry.Value.Count))
        {
            _cfgColumn[key] = row[column].Replace("\\n", "\n");
        }
    }
}
