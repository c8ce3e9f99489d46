namespace Vexmoor.Engine;

/// <summary>A water surface; <paramref name="Wave"/> is frequency, slope, width of the light lines and their strength.</summary>
public sealed record Water(ModelMesh Mesh, Vector4 Wave, Vector3 Foam);
