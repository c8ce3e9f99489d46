namespace Vexmoor.Client;

/// <summary>The book over a running match. Closing only hides it, so it opens again where it was left.</summary>
[ResourceConfig("UI/Prefabs/Hall/PicBook/UIBattlePicBook")]
public sealed class UIBattlePicBook : UIMenu<UIBattlePicBook>
{
    public PageHost picBack = null!;
    public SceneObject btnPicBookEquip = null!;

    public static void OpenUI(object? arg) => IsVisable = true;

    public void ShowBtn(uint tab) => picBack.Show(tab);

    public void OnClose() => IsVisable = false;

    protected override void OnInitialize()
    {
        btnPicBookEquip.SetActive(BattleStuff.BattleContext?.ModeCfgBase?.IsDropEquipment != false);
        ShowBtn(AttachTab.PicBookBattleHero);
    }

    protected override void OnUninitialize() => UIBubbleTips.DestroyInstance();
}
