namespace Vexmoor.Engine;

/// <summary>Works on the finished picture of the camera on its object, while it is enabled.</summary>
public abstract class CameraEffect : Component, ICameraPass
{
    protected Camera? Camera { get; private set; }

    public abstract void AfterDraw(RenderQueue queue, RenderTexture target);

    protected override void OnEnable() => (Camera = GetComponent<Camera>())?.Passes.Add(this);

    protected override void OnDisable() => Camera?.Passes.Remove(this);
}
