namespace Vexmoor.Client;

/// <summary>Empties the trails below it when it is enabled, so that none draws a streak from where it was last used.</summary>
public sealed class FXTrailClear : Component
{
    private readonly List<TrailRenderer> _trails = [];

    protected override void OnCreate() => SceneObject.GetComponentsInChildren(_trails, includeInactive: true);

    protected override void OnEnable()
    {
        foreach (TrailRenderer trail in _trails)
        {
            trail.Clear();
        }
    }
}
