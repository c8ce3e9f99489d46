/*
 * Clones one row from OnceItem for each supported language at initialisation and keeps the pairs
 * in _rows. A click runs Choose, which sets the language first, because the repaint and the value
 * for the platform bridge are both read back from Localization.
 */
namespace Vexmoor.Client;

/// <summary>The languages of this build. Picking one switches the whole client at once.</summary>
[ResourceConfig("UI/Prefabs/Hall/UIPopupChangeLanguage")]
public sealed class UIPopupChangeLanguage : UIMenu<UIPopupChangeLanguage>
{
    public UILink OnceItem = null!;

    /// <summary>For the other languages' names, and for the chosen one's.</summary>
    public Color[] Cols = [];

    private readonly List<(SystemLanguage Language, UILink Row)> _rows = [];

    protected override void OnInitialize()
    {
        foreach ((SystemLanguage language, string name) in Localization.Instance.GetSupportLanguages())
        {
            UILink row = OnceItem.Clone();
            // The count is taken before the row is added, so the names run from "0".
            row.SceneObject.Name = $"{_rows.Count}";
            row.Get<Text>("Text")!.Value = name;
            row.SetClickEvent(() => Choose(language));
            _rows.Add((language, row));
        }

        RefreshContent();
    }

    private void Choose(SystemLanguage language)
    {
        Localization.Instance.SetLanguage(language);
        RefreshContent();
        PlatformBridge.Instance.SetServiceLanguage(Localization.Instance.CurrentLanguageSimple);
    }

    private void RefreshContent()
    {
        foreach ((SystemLanguage language, UILink row) in _rows)
        {
            // Read afresh for each row, so one pass both marks the new choice and clears the old
            // one. Cols needs two entries.
            bool isChosen = language == Localization.Instance.CurrentLanguageType;
            row.Get<Text>("Text")!.Color = Cols[isChosen ? 1 : 0];
            row.Get("Chosen")!.SetActive(isChosen);
        }
    }
}
