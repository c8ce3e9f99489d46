namespace Vexmoor.Engine;

/// <summary>Fades, greys or switches off everything at and below its object.</summary>
public sealed class CanvasGroup : UIComponent
{
    public float Alpha = 1;

    public bool Gray;

    /// <summary>Off: the pointer goes through to what lies behind.</summary>
    public bool BlocksRaycasts = true;

    /// <summary>Off: controls below still stop the pointer, but do nothing.</summary>
    public bool Interactable = true;

    /// <summary>Draws it all aside without moving it, so that a motion and a layout group don't fight over the position.</summary>
    [Runtime]
    public Vector2 Shift { get; set; }
}
