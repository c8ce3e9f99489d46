namespace Vexmoor.Client;

/// <summary>A popup for a gift pack. It lists nothing, and no screen of the shop leads to it.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallSpecialGiftPreview")]
public sealed class UIHallSpecialGiftPreview : UIMenu<UIHallSpecialGiftPreview>
{
    public static void OpenUI() => ShowPopup();
}
