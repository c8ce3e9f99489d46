namespace Vexmoor.Client;

/// <summary>The lightmaps that were baked for a template. They join the scene's when the object is created.</summary>
public sealed class PrefabLightmapData : Component
{
    public List<LightmapRendererInfo> LightmapRenderInfos = [];
    public List<LightMapInfo> LightMapInfos = [];

    /// <summary>Where the lightmaps of the next such object will begin.</summary>
    public static int LightMapIndexOffset => Lightmaps.Current.Count;

    /// <summary>Records the baked state of the renderers below, and the scene's lightmaps.</summary>
    public void SavaLightmapInfo()
    {
        LightmapRenderInfos.Clear();
        foreach (MeshRenderer renderer in SceneObject.GetComponentsInChildren<MeshRenderer>())
        {
            if (renderer.GetComponent<LightmapPlace>() is { Index: not -1 } place)
            {
                LightmapRenderInfos.Add(new() { Renderer = renderer, UVOffsetScale = place.ScaleOffset, MapIndex = place.Index });
            }
        }

        LightMapInfos = [.. Lightmaps.Current.Select(map => new LightMapInfo(map.Color))];
    }

    protected override void OnCreate()
    {
        LightmapRenderInfos.ForEach(info => info.Apply(LightMapIndexOffset));
        Lightmaps.Current.AddRange(LightMapInfos);
    }
}
