namespace Vexmoor.Client;

/// <summary>A portrait that a new player may choose.</summary>
public sealed class UIHeadItem : Component
{
    public UIHeadBoxItem HeadItem = null!;
    public SceneObject picSelected = null!;

    public void InitUI(GoodsData portrait, bool isChoose, Action<uint> OnChooseItem)
    {
        SceneObject.Name = $"{portrait.ID}";
        HeadItem.InitUI(portrait.ID, 0, () => OnChooseItem(portrait.ID));
        picSelected.SetActive(isChoose);
    }
}
