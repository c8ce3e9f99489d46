/*
 * Shows one table at a time in a scrolling list, chosen by a dropdown or by the scene's state.
 * Both ways lead to ShowState, which sets the dropdown, and ShowRows then reads the table from it,
 * so the dropdown holds the current choice. A change of language comes back through
 * OnLanguageChanged, which rebuilds the rows in the new words. The sound controls write straight
 * into GameSettings.
 */
using Google.Protobuf;

namespace Vexmoor.Workbench;

/// <summary>Browses every table as a player would read it, beside the sound and language settings, which are the player's own.</summary>
public sealed class TablesScene : GalleryScene
{
    /// <summary>
    /// Puts the table read by ItemInfo's parser first; the sort is stable, so the others keep their
    /// order. The dropdown's options follow this array, and its index is used to look up the table
    /// here.
    /// </summary>
    private static readonly TableFile[] Tables = [.. TableFile.All.OrderBy(table => table.Parser != ItemInfo.Parser)];

    private Transform _page = null!;
    private List<(SystemLanguage Language, string DisplayName)> _languages = [];

    protected internal override bool IsSampleSheet => true;

    protected internal override bool IsSlowToCheck => true;

    protected internal override IEnumerable<string> MoreStates => Tables.Select(table => table.Name);

    protected internal override void Open()
    {
        _page = Assets.Load<Template>("Gallery/Tables")!.Instantiate().Transform;
        // The template's row gets its view here, before BindLanguage at the end of Open fills the
        // list for the first time.
        _page.FindDescendant("Row")!.SceneObject.AddComponent<TableRowView>();
        Dropdown choice = Find<Dropdown>("Table");
        choice.Options = [.. MoreStates];
        choice.OnValueChanged.Add(index => ShowState(Tables[index].Name));
        Localization.Instance.DataChgDlg += OnLanguageChanged;
        BindSound();
        BindLanguage();
    }

    protected internal override void ShowState(string state)
    {
        // Set silently because the dropdown's own handler calls ShowState.
        Find<Dropdown>("Table").SetSilently(Array.IndexOf(Tables, TableFile.Find(state)));
        Find<ScrollViewFiller>("Rows").SkipToIndex(0);
        ShowRows();
    }

    /// <summary>
    /// The localization instance is shared beyond this scene, and without this it would keep
    /// calling a closed page.
    /// </summary>
    protected internal override void Close() => Localization.Instance.DataChgDlg -= OnLanguageChanged;

    private T Find<T>(string name) where T : Component => _page.FindDescendant(name)!.GetComponent<T>()!;

    private void ShowRows()
    {
        TableFile file = Tables[Find<Dropdown>("Table").Value];
        // A file that gives no message is replaced by an empty one, so the list and its count show
        // an empty table instead of failing.
        IMessage table = ResUtility.ReadChecked(file.Path, file.Parser.ParseFrom) ?? file.Parser.ParseFrom(ByteString.Empty);
        ScrollViewFiller list = Find<ScrollViewFiller>("Rows");
        list.ItemsParams = TableRow.Of(table).ToArray();
        list.RefreshItems();
        Find<Text>("Count").Value = Localization.GetText("Gallery_Rows", list.ItemsParams.Count);
    }

    private void BindSound()
    {
        GameSettings settings = GameSettings.Instance;
        BindChannel("Music", settings.BgmOn, on => settings.BgmOn = on, settings.BgmVolume, volume => settings.BgmVolume = volume);
        BindChannel("Sound", settings.AudioOn, on => settings.AudioOn = on, settings.AudioVolume, volume =>
        {
            settings.AudioVolume = volume;
            // Plays a click so that the new volume can be heard, but only when the cooldown
            // allows, as dragging the slider reports many values in a row.
            if (Util.OperateCD.IsOperate(nameof(TablesScene), 150f))
            {
                AudioManager.Instance.PlaySound("Sound/UI:click");
            }
        });
        settings.ApplySettings();
        AudioManager.Instance.SetBgm(GlobalConfig.Instance.HallBgm.FirstOrDefault());
    }

    /// <summary>
    /// Volumes are stored as a share of the slider's range: 0.5 puts a slider with Max 10 at 5, and
    /// NormalizedValue turns it back. The handlers are added after the stored values are set, and
    /// each change is applied at once.
    /// </summary>
    private void BindChannel(string name, bool isOn, Action<bool> setOn, float volume, Action<float> setVolume)
    {
        (Toggle? toggle, Slider? slider) = (Find<Toggle>(name + "On"), Find<Slider>(name));
        toggle.SetSilently(isOn);
        slider.SetSilently(volume * slider.Max);
        toggle.OnValueChanged.Add(on => Change(() => setOn(on)));
        slider.OnValueChanged.Add(_ => Change(() => setVolume(slider.NormalizedValue)));

        static void Change(Action write)
        {
            write();
            GameSettings.Instance.ApplySettings();
        }
    }

    /// <summary>
    /// Keeps the languages in the order of the options, so an index from the dropdown finds its
    /// language. The closing call selects the current one and shows the first rows.
    /// </summary>
    private void BindLanguage()
    {
        _languages = [.. Localization.Instance.GetSupportLanguages()];
        Dropdown choice = Find<Dropdown>("Language");
        choice.Options = _languages.ConvertAll(language => language.DisplayName);
        choice.OnValueChanged.Add(index => Localization.Instance.SetLanguage(_languages[index].Language));
        OnLanguageChanged();
    }

    /// <summary>
    /// A current language missing from the list gives the index -1. The rows must be made anew
    /// because they hold finished texts.
    /// </summary>
    private void OnLanguageChanged()
    {
        SystemLanguage current = Localization.Instance.CurrentLanguageType;
        Find<Dropdown>("Language").SetSilently(_languages.FindIndex(language => language.Language == current));
        ShowRows();
    }
}
