namespace Vexmoor.Client;

/// <summary>Snaps places in the scene to a grid of pixels.</summary>
public static class SceneUtility
{
    public static Vector2 PixSnap(Vector2 pos, float pixPerUnit = 64) =>
        new Vector2(MathF.Floor(pos.X * pixPerUnit), MathF.Floor(pos.Y * pixPerUnit)) / pixPerUnit;

    public static Vector3 PixSnap(Vector3 pos, float pixPerUnit = 64) => new(PixSnap(pos.AsVector2(), pixPerUnit), pos.Z);
}
