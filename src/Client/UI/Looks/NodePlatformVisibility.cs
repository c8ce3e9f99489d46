namespace Vexmoor.Client;

/// <summary>Hides its object on the systems that it is not meant for.</summary>
public sealed class NodePlatformVisibility : Component
{
    /// <summary>If any are listed, the other list does not count.</summary>
    public RuntimePlatform[] VisiblePlatforms = [];

    public RuntimePlatform[] InvisiblePlatforms = [];

    protected override void OnCreate()
    {
        if (VisiblePlatforms.Length > 0 ? !VisiblePlatforms.Contains(Device.Platform) : InvisiblePlatforms.Contains(Device.Platform))
        {
            SceneObject.SetActive(false);
        }
    }
}
