namespace Vexmoor.Client;

/// <summary>Scales a sprite or an effect to the size of a rectangle.</summary>
public sealed class SpriteAdjustRectTransform : Component, ILateUpdate
{
    public RectTransform? Rect_Target;
    public float ScaleFactor = 1;

    public void LateUpdate()
    {
        if (Rect_Target != null)
        {
            Transform.LocalScale = (Rect_Target.Rect.Size * ScaleFactor).WithZ(0);
        }
    }
}
