namespace Vexmoor.Client;

/// <summary>The baked light of a scene, as data: the renderer draws without it.</summary>
public static class Lightmaps
{
    private static Scene? _scene;

    /// <summary>Those of the active scene; another scene begins with none.</summary>
    public static List<LightMapInfo> Current
    {
        get
        {
            if (_scene != Scene.Active)
            {
                _scene = Scene.Active;
                field = [];
            }

            return field;
        }
    } = [];
}

public sealed record LightMapInfo(Texture? Color, Texture? Dir = null, Texture? ShadowMask = null);

/// <summary>Which lightmap a renderer was baked into, and where in it.</summary>
public sealed class LightmapRendererInfo
{
    public Renderer? Renderer;
    public Vector4 UVOffsetScale;
    public int MapIndex;

    /// <param name="offset">Index in the scene's list at which the lightmaps of this bake begin.</param>
    public void Apply(int offset)
    {
        if (Renderer?.SceneObject.GetOrAddComponent<LightmapPlace>() is { } place)
        {
            place.Index = MapIndex + offset;
            place.ScaleOffset = UVOffsetScale;
        }
    }
}

/// <summary>The place in <see cref="Lightmaps.Current"/> of the renderer on its object.</summary>
public sealed class LightmapPlace : Component
{
    /// <summary>-1 for none.</summary>
    public int Index = -1;

    public Vector4 ScaleOffset;
}
