namespace Vexmoor.Client;

/// <summary>Keeps its object off when something above it is hidden and shown again.</summary>
public sealed class FXAutoDisable : Component
{
    protected override void OnDisable()
    {
        if (!SceneObject.ActiveInHierarchy)
        {
            SceneObject.SetActive(false);
        }
    }
}
