namespace Vexmoor.Engine;

/// <summary>Fills its parent, but keeps clear of the sides of a window as wide as a tall phone.</summary>
public sealed class SafeArea : UIComponent, ILateUpdate
{
    public void LateUpdate()
    {
        float spare = (UIScreen.Size.X - UIScreen.DesignSize.X) / 2;
        RectTransform.SizeDelta = new Vector2(spare >= UIScreen.SideInset ? -2 * UIScreen.SideInset : 0, 0);
    }

    protected override void OnEnable()
    {
        RectTransform.Pivot = new Vector2(0.5f);
        RectTransform.Stretch();
        LateUpdate();
    }
}
