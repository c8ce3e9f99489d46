/*
 * Shows the manual as chapter buttons beside the sections of one chapter. InitUI reads the chapter
 * texts and opens the first; a tap on a button calls ShowUIGameManual again, which refills
 * buttons, heading and sections together. Without chapter texts nothing is filled. The sealed
 * classes differ in prefab and tab id.
 */
namespace Vexmoor.Client;

/// <summary>The manual: a column of chapters, and the sections of the chosen one. A chapter's text is "label|section key|…".</summary>
public abstract class ManualPage : UIAttach
{
    private const int ChapterKeys = 10;
    private const int MostChapters = 8;

    public BookChoice UIGameManualBtn = null!;
    public UIGameManualItem UIGameManualItem = null!;
    public ScrollView ScrollView = null!;
    public Text Heading = null!;

    private ViewList<BookChoice> _buttons = null!;
    private ViewList<UIGameManualItem> _sections = null!;
    private List<string> _chapters = [];

    public override void InitUI(object? arg)
    {
        _buttons = new ViewList<BookChoice>(UIGameManualBtn);
        _sections = new ViewList<UIGameManualItem>(UIGameManualItem);
        _chapters = [.. ManualTexts.Numbered("picBookGameManual_Content_", ChapterKeys).Take(MostChapters)];
        if (_chapters is [var first, ..])
        {
            ShowUIGameManual(first);
        }
    }

    private void ShowUIGameManual(string chosen)
    {
        _buttons.Show(_chapters, (button, chapter) =>
        {
            // The whole chapter text serves as the chapter's identity, both for marking the chosen
            // button and for opening the chapter on a tap.
            button.InitUI(ManualTexts.Part(chapter, 0), chapter == chosen, () => ShowUIGameManual(chapter));
            // The icon is named after the chapter's first section: "Match|Manual_Match_2" loads
            // "Manual_Match_2_Chapter".
            button.Sign?.Sprite = UIAtlasManager.Instance.LoadSprite(ManualTexts.Part(chapter, 1) + "_Chapter");
        });
        Heading.Value = ManualTexts.Part(chosen, 0);
        // The label is skipped, and so are empty keys: "Match|Manual_Match_2||Manual_Match_3"
        // gives two sections.
        _sections.Show<string>([.. chosen.Split('|').Skip(1).Where(key => key != "")], static (section, key) => section.InitUI(key));
        ScrollView.Content!.AnchoredPosition = Vector2.Zero;
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicGameManual")]
public sealed class UIPicGameManual : ManualPage
{
    public override uint param => AttachTab.PicGameManual;
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicGameBattleManual")]
public sealed class UIPicGameBattleManual : ManualPage
{
    public override uint param => AttachTab.PicGameBattleManual;
}
