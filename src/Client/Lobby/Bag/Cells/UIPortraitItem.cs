/*
 * Shows the sprite for one portrait id and reports clicks with the cell itself as argument. A
 * click leaves the mark alone, so the receiver has to set Selected, which is stored only as the
 * mark's active flag.
 */
namespace Vexmoor.Client;

/// <summary>A small portrait that can be selected.</summary>
public sealed class UIPortraitItem : Component
{
    public Image Icon = null!;
    public SceneObject Mark = null!;

    private Action<UIPortraitItem>? _clickAction;

    public uint PortraitId { get; private set; }

    [Runtime]
    public bool Selected { get => Mark.ActiveSelf; set => Mark.SetActive(value); }

    public void Initialize(uint id, Action<UIPortraitItem>? clickAction)
    {
        PortraitId = id;
        _clickAction = clickAction;
        Icon.Sprite = GoodsData.GetGoodsSprite(id, ITEMTYPE.HEAD_PIC);
    }

    public void OnClick() => _clickAction?.Invoke(this);
}
