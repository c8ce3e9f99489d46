namespace Vexmoor.Engine;

/// <summary>A place for a camera, with the light and air as they are seen from there.</summary>
public readonly record struct Viewpoint(Vector3 Eye, Vector3 Target, float FieldOfView, Atmosphere Atmosphere);
