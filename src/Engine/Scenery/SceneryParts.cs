namespace Vexmoor.Engine;

/// <summary>Props and glows of a place that are moved together; the parts that turn for ever are a model of their own.</summary>
public sealed record SceneryLayer(string Name, ModelPlan Still, ModelPlan? Spinning, Glow[] Glows);

/// <summary>A water surface; <paramref name="Wave"/> is frequency, slope, width of the light lines and their strength.</summary>
public sealed record Water(ModelMesh Mesh, Vector4 Wave, Vector3 Foam);

/// <summary>A picture of the floor from above.</summary>
/// <param name="Area">Its lowest x and z, then one over its width and depth.</param>
/// <param name="Width">Pixels in a row.</param>
/// <param name="Pixels">Half the square root of the light from sun and lamps; the alpha is the soft shadow under the props.</param>
public sealed record FloorMap(Vector4 Area, int Width, Color32[] Pixels);

/// <summary>The sky behind a place, in sRGB. A moon or stars of size 0 are left out.</summary>
public readonly record struct Sky(
    Vector3 Low, Vector3 Middle, Vector3 Top, Vector3 Sunset, float SunsetWidth, float Stars, float Clouds,
    Vector3 MoonDirection, Vector3 MoonColor, float MoonSize);

/// <summary>What is brighter than the threshold is blurred by a radius (pixels of a picture 750 high) and laid over it again.</summary>
public readonly record struct Bloom(float Threshold, float Radius, float Strength);

/// <summary>A place for a camera, with the light and air as they are seen from there.</summary>
public readonly record struct Viewpoint(Vector3 Eye, Vector3 Target, float FieldOfView, Atmosphere Atmosphere);
