namespace Vexmoor.Engine;

/// <summary>Of the toggles below it at most one is on.</summary>
public sealed class ToggleGroup : UIComponent
{
    /// <summary>Whether a click on the chosen toggle switches it off.</summary>
    public bool AllowsNone;

    public List<Toggle> Toggles =>
        [.. SceneObject.GetComponentsInChildren<Toggle>(includeInactive: true)
            .Where(toggle => toggle.GetComponentInParent<ToggleGroup>() == this)];
}
