namespace Vexmoor.Client;

/// <summary>Explains something in a few paragraphs.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupRules", true)]
[AutoCreateSingleton]
public sealed class UIPopupRules : UIMenu<UIPopupRules>
{
    public Text textTitle = null!;
    public UIPopupItem uiPopupItem = null!;
    public ScrollView List = null!;

    private readonly List<UIPopupItem> _rows = [];

    public static void Show(string title, string[] tips) => ShowWith(window => window.InitUI(title, tips));

    /// <summary>Shows the texts whose keys are the prefix, "_" and a number. Without any, nothing opens.</summary>
    public static void ShowLocalized(string title, string prefix)
    {
        List<string> tips = [];
        Localization.QueryTextByRegex(prefix + @"_\d+", tips);
        if (tips.Count > 0)
        {
            Show(title, [.. tips]);
        }
    }

    /// <summary>Empty entries get no row.</summary>
    public void InitUI(string title, string[] tips)
    {
        textTitle.Value = title;
        string[] shown = Array.FindAll(tips, tip => !string.IsNullOrEmpty(tip));
        while (_rows.Count < shown.Length)
        {
            _rows.Add((UIPopupItem)uiPopupItem.Clone());
        }

        for (int i = 0; i < _rows.Count; i++)
        {
            _rows[i].SceneObject.SetActive(i < shown.Length);
            _rows[i].Set(shown.ElementAtOrDefault(i) ?? "");
        }

        // The box grows with its text, up to the height at which the list scrolls.
        Layout.RebuildNow(Transform);
        LayoutElement size = List.GetComponent<LayoutElement>()!;
        size.MinHeight = MathF.Min(List.Content!.Rect.Height, size.MaxHeight);
        Layout.RebuildNow(Transform);
        List.NormalizedPosition = Vector2.UnitY;
    }
}
