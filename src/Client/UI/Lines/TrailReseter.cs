namespace Vexmoor.Client;

/// <summary>Empties a trail whenever it is enabled, so that no streak leads from where the object was before.</summary>
public sealed class TrailReseter : Component
{
    public TrailRenderer? Trail;

    protected override void OnCreate() => Trail ??= GetComponent<TrailRenderer>();

    protected override void OnEnable() => Trail?.Clear();
}
