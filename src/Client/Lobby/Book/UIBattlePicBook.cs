namespace Vexmoor.Client;

/// <summary>The book over a running match. Closing only hides it, so it opens again where it was left.</summary>
[ResourceConfig("UI/Prefabs/Hall/PicBook/UIBattlePicBook")]
public sealed class UIBattlePicBook : UIMenu<UIBattlePicBook>
{
    public PageHost picBack = null!;
    public SceneObject btnPicBookEquip = null!;

    public static void OpenUI(object? arg) => IsVisable = true;

    /// <summary>
    /// Builds the book with its first page, hidden. That takes several frames' time, so it is done while the match loads.
    /// </summary>
    public static void Preload()
    {
        IsVisable = true;
        Layout.RebuildNow(Instance.Transform);
        IsVisable = false;
    }

    public void ShowBtn(uint tab) => picBack.Show(tab);

    public void OnClose() => IsVisable = false;

    protected override void OnInitialize()
    {
        btnPicBookEquip.SetActive(BattleStuff.BattleContext?.ModeCfgBase?.IsDropEquipment != false);
        ShowBtn(AttachTab.PicBookBattleHero);
    }

    // An open shop reaches up to the clock, which stays in sight above the book.
    protected override void OnVisable() => UIHeroSelectPanel.Instance?.CanvasGroup.Alpha = 0;

    protected override void OnInvisable() => UIHeroSelectPanel.Instance?.CanvasGroup.Alpha = 1;

    protected override void OnUninitialize() => UIBubbleTips.DestroyInstance();
}
