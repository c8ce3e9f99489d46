namespace Vexmoor.Client;

/// <summary>Turns its object about z by chance at each activation.</summary>
public sealed class RandomRotation : Component
{
    protected override void OnEnable() => Transform.LocalRotation = Quaternion.Euler(0, 0, EngineRandom.Range(0, 360));
}
