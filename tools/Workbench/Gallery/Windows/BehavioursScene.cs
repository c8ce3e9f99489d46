/*
 * Wires a template's small behaviours to one another and flips them together between two looks.
 * Switch is the centre: the page's "Back" event and the Switched state both call it, and
 * _isSwitched remembers which side is showing. Chinese changes only the language and leaves the
 * page at rest.
 */
namespace Vexmoor.Workbench;

/// <summary>The small components that give buttons, labels and pictures their behaviour. Escape switches them all.</summary>
public sealed class BehavioursScene : GalleryScene
{
    private const string Picture = "gallery/board.png";

    private UILink _page = null!;
    private bool _isSwitched;

    public void AtRest()
    {
    }

    public void Switched()
    {
        // Presses without releasing, so the pressed size can be seen.
        Switch();
        _page.Get<ButtonClickScale>("Pressable")!.OnPointerDown(null);
    }

    public void Chinese() => Localization.Instance.CurrentLanguage = "Chinese";

    protected internal override void Open()
    {
        _page = Assets.Load<Template>("Gallery/Behaviours")!.Instantiate().GetComponent<UILink>()!;
        _page.AddClickEvent("Back", Switch);
        _page.Get<Text>("Placed").SetLocalizationText("Battle_Rank", 3);
        _page.Get<UISlideEventHandler>("Pad")!.EventHandler.Add(direction => _page.Get<Text>("Swipe")!.Value = $"{direction}");
        _page.Get<SingleDragHandler>("Pad")!.eventBeginDragData += _ => _page.Get<Image>("Hand")!.Color = Theme.Color("lantern");
        _page.Get<SingleDragHandler>("Pad")!.eventEndDragData += _ => _page.Get<Image>("Hand")!.Color = Theme.Color("slate.400");
        ShowLocalCopy(_page.Get<UINetRawImage>("Downloaded")!);
    }

    /// <summary>
    /// Shows a picture without a download by putting a file where the image keeps its local copy.
    /// CDNRes is set before LocalPath is used, and the file must exist before LoadRes. It is
    /// deleted afterwards, so no sample picture stays behind for later runs.
    /// </summary>
    private static void ShowLocalCopy(UINetRawImage image)
    {
        image.CDNRes = Picture;
        SafeFile.Write(image.LocalPath, Assets.Load<Texture2D>("art/board-fair")!.EncodePng());
        image.LoadRes();
        File.Delete(image.LocalPath);
    }

    private void Switch()
    {
        // The field starts as false, so the first call switches on. That order matters to the pool
        // below, which takes the totem in first and gives one out on the next call.
        _isSwitched = !_isSwitched;
        _page.Get<Button>("Dimmed")!.Interactable = !_isSwitched;
        _page.Get<GrayGraphics>("Greyed")!.SetGray(_isSwitched);
        _page.Get<Toggle>("Modified")!.Value = _isSwitched;
        _page.Get<InputField>("Field")!.Value = _isSwitched ? "Wrenna" : "";
        _page.Get<UIShrinkAnim>("Hand of cards")!.SetState(_isSwitched);
        _page.Get("Fleeting")!.SetActive(!_isSwitched);

        UIGameObjectPool pool = _page.Get<UIGameObjectPool>("Pool")!;
        if (_isSwitched)
        {
            UIBlinker.AddBlink(_page.Get("Blinking")!, interval: 0.4f);
            // Number 1 is the pool's key for the totem, and Alloc below must ask for the same one.
            // The totem it returns is put back under "Totems".
            pool.Recycle(1, _page.Get("Totem")!);
            return;
        }

        UIBlinker.RemoveBlink(_page.Get("Blinking")!);
        pool.Alloc(1)!.Transform.SetParent(_page.Get("Totems")!.Transform);
    }
}
