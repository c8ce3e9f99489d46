namespace Vexmoor.Core;

/// <summary>Puts points of the ground plane into the scene.</summary>
public static class DataConvertor
{
    public static Vector3 xz2xyz(Vector2 xz, float y) => new(xz.X, y, xz.Y);
}
