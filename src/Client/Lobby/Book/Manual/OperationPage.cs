/*
 * Shows one sheet of the guide at a time, chosen by a tab button or by the arrows. Both ways end
 * in ShowTab, which sets Tab and then brings arrows, sheets and buttons in line with it. The
 * sealed classes differ in prefab and tab id.
 */
namespace Vexmoor.Client;

/// <summary>The guide to the controls: sheets of a picture and its notes, with tabs and two arrows.</summary>
public abstract class OperationPage : UIAttach
{
    private const int MostTabs = 6;

    public SceneObject btnPicOperationLeft = null!, btnPicOperationRight = null!;
    public BookChoice UIGameOperationBtn = null!;

    /// <summary>Its children are the sheets, in the order of the tabs. A tab without a sheet shows the first.</summary>
    public Transform Sheets = null!;

    private ViewList<BookChoice> _buttons = null!;
    private List<string> _labels = [];

    public int Tab { get; private set; }

    public override void InitUI(object? arg)
    {
        _buttons = new ViewList<BookChoice>(UIGameOperationBtn);
        _labels = [.. ManualTexts.Numbered("picBookOperation_", MostTabs).Select(text => ManualTexts.Part(text, 0))];
        // The handlers read Tab at the tap, so they step from the sheet then shown. They are added
        // on each call of InitUI; a second call would make one tap step twice.
        btnPicOperationLeft.GetComponent<Button>()!.OnClick.Add(() => ShowTab(Tab - 1));
        btnPicOperationRight.GetComponent<Button>()!.OnClick.Add(() => ShowTab(Tab + 1));
        ShowTab(0);
    }

    private void ShowTab(int tab)
    {
        // Adding the count keeps the remainder from going negative: with 4 tabs, -1 becomes 3 and
        // 4 becomes 0. Without labels the remainder would divide by zero, so Tab stays 0.
        Tab = _labels.Count == 0 ? 0 : (tab + _labels.Count) % _labels.Count;
        btnPicOperationLeft.SetActive(Tab != 0);
        btnPicOperationRight.SetActive(Tab != _labels.Count - 1);
        for (int i = 0; i < Sheets.ChildCount; i++)
        {
            Sheets.GetChild(i).SceneObject.SetActive(i == (Tab < Sheets.ChildCount ? Tab : 0));
        }

        _buttons.Show<int>([.. Enumerable.Range(0, _labels.Count)],
            (button, index) => button.InitUI(_labels[index], index == Tab, () => ShowTab(index)));
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicOperation")]
public sealed class UIPicOperation : OperationPage
{
    public override uint param => AttachTab.PicOperation;
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBattleOperation")]
public sealed class UIPicBattleOperation : OperationPage
{
    public override uint param => AttachTab.PicBattleOperation;
}
