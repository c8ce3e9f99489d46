namespace Vexmoor.Engine;

/// <summary>What is brighter than the threshold is blurred by a radius (pixels of a picture 750 high) and laid over it again.</summary>
public readonly record struct Bloom(float Threshold, float Radius, float Strength);
