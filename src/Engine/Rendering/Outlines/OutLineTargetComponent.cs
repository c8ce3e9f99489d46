namespace Vexmoor.Engine;

/// <summary>Marks the renderers on and below its object for a glow, on each camera with an <see cref="OutLineCameraComponent"/>.</summary>
public sealed class OutLineTargetComponent : Component
{
    public Color Color = new(1, 0.9216f, 0.0157f);

    private readonly List<OutLineCameraComponent> _joined = [];

    protected override void OnEnable()
    {
        _joined.AddRange(Camera.All.Select(camera => camera.GetComponent<OutLineCameraComponent>()).OfType<OutLineCameraComponent>());
        _joined.ForEach(outline => outline.AddTarget(this));
    }

    protected override void OnDisable()
    {
        _joined.ForEach(outline => outline.RemoveTarget(this));
        _joined.Clear();
    }
}
