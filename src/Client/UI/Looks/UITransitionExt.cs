namespace Vexmoor.Client;

/// <summary>Colours a graphic by whether a control is interactable, over whatever colour others give it.</summary>
public sealed class UITransitionExt : Component, ILateUpdate
{
    public Selectable? Control;
    public Graphic? Target;
    public Color NormalColor;
    public Color DisableColor;

    public void LateUpdate()
    {
        if (Control != null)
        {
            Target?.Color = Control.Interactable ? NormalColor : DisableColor;
        }
    }
}
