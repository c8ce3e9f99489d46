namespace Vexmoor.Client;

/// <summary>Holds baked light probes. The renderer draws without them.</summary>
public class ProbeTest : Component
{
    /// <summary>The coefficients of spherical harmonics, four in a vector.</summary>
    public Vector4[] lightProbes = [];

    public PropertyBlock mpBlock { get; } = new();
}

/// <summary>Hands its probes to the skinned mesh on its object.</summary>
public sealed class MaterialTest : ProbeTest
{
    protected override void OnStart()
    {
        mpBlock.SetVectors("_LightProbes", lightProbes);
        GetComponent<SkinnedMeshRenderer>()?.SetPropertyBlock(mpBlock);
    }
}
