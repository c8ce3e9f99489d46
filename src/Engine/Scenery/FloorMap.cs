namespace Vexmoor.Engine;

/// <summary>A picture of the floor from above.</summary>
/// <param name="Area">Its lowest x and z, then one over its width and depth.</param>
/// <param name="Width">Pixels in a row.</param>
/// <param name="Pixels">Half the square root of the light from sun and lamps; the alpha is the soft shadow under the props.</param>
public sealed record FloorMap(Vector4 Area, int Width, Color32[] Pixels);
