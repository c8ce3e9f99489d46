namespace Vexmoor.Client;

/// <summary>Hides its object as soon as any key, button or finger is down.</summary>
public sealed class ScreenPressHide : Component, IUpdate
{
    public void Update()
    {
        if (Input.AnyHeld)
        {
            SceneObject.SetActive(false);
        }
    }
}
