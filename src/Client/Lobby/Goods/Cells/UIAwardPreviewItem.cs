namespace Vexmoor.Client;

/// <summary>A goods cell with the mark of a preview.</summary>
public sealed class UIAwardPreviewItem : UILink
{
    public UIGoodsItem uiGoodsItem = null!;
    public SceneObject goPreview = null!;

    public void InitUI(GoodsData item)
    {
        uiGoodsItem.InitUI(item);
        goPreview.SetActive(true);
    }
}
