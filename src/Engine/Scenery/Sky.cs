namespace Vexmoor.Engine;

/// <summary>The sky behind a place, in sRGB. A moon or stars of size 0 are left out.</summary>
public readonly record struct Sky(
    Vector3 Low, Vector3 Middle, Vector3 Top, Vector3 Sunset, float SunsetWidth, float Stars, float Clouds,
    Vector3 MoonDirection, Vector3 MoonColor, float MoonSize);
