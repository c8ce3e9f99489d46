namespace Vexmoor.Engine;

/// <summary>
/// Shows a place and lights all models for the cameras that draw its layer; of several, the one enabled last counts.
/// Each layer of the place is a child object of that name. The whole may be moved and turned, but not scaled.
/// </summary>
public sealed class Scenery : Drawable, ICameraPass
{
    private static readonly int FloorMapId = ShaderIds.Of("_FloorMap");
    private static readonly int FloorAreaId = ShaderIds.Of("_FloorArea");
    private static readonly int FloorShadeColorId = ShaderIds.Of("_FloorShadeColor");
    private static readonly List<Scenery> Running = [];

    private SceneObject[] _layers = [];

    public Place? Place
    {
        get;
        set
        {
            if (value == field)
                return;

            field = value;
            foreach (SceneObject layer in _layers)
                layer.DestroyNow();
            _layers = Array.ConvertAll(value?.Layers ?? [], layer => ShowLayer(layer.Name, layer.Model));
        }
    }

    /// <summary>The viewpoint of the place whose light and air are used; empty or unknown, the usual one.</summary>
    public string Viewpoint { get; set; } = "";

    private Viewpoint Seen => Place!.Viewpoints.TryGetValue(Viewpoint, out Viewpoint named) ? named : Place.Viewpoints.GetAt(0).Value;

    /// <summary>The scenery that lights what the camera sees, if any.</summary>
    public static Scenery? SeenBy(Camera? camera)
    {
        for (int i = Running.Count - 1; i >= 0 && camera != null; i--)
        {
            if (Running[i].Place is { IsAlive: true } && camera.Draws(Running[i].SceneObject.Layer))
                return Running[i];
        }

        return null;
    }

    /// <summary>Puts the camera at the <see cref="Viewpoint"/>.</summary>
    public void Aim(Camera camera)
    {
        if (Place == null)
            return;

        camera.Transform.Position = Transform.TransformPoint(Seen.Eye);
        camera.Transform.Rotation = Transform.Rotation * Quaternion.LookRotation(Seen.Target - Seen.Eye);
        camera.FieldOfView = Seen.FieldOfView;
    }

    void ICameraPass.BeforeDraw(RenderQueue queue)
    {
        if (SeenBy(queue.Camera) != this)
            return;

        StageQuality quality = StageQuality.Current;
        Atmosphere air = Seen.Atmosphere;
        air.FogShape.Z *= quality.Fog ? 1 : 0;
        air.Vignette.A *= quality.Vignette ? 1 : 0;
        Matrix4x4 toPlace = Transform.WorldToLocal;
        air.SetFor(queue, toPlace);
        queue.Values.SetTexture(FloorMapId, Place!.FloorMap);
        queue.Values.SetVector(FloorAreaId, Place.FloorArea);
        queue.Values.SetVector(FloorShadeColorId, Atmosphere.ToSrgb(air.Shade));
        LampPicker.SetFor(queue, Place.Lamps, toPlace, quality.Lamps);
        SunShadow.Draw(queue, air, Transform, quality);
        SkyPainter.Submit(queue, quality.Sky ? Place.Sky : null);
    }

    void ICameraPass.AfterDraw(RenderQueue queue, RenderTexture target)
    {
        if (SeenBy(queue.Camera) != this)
            return;

        SunShadow.Release();
        if (StageQuality.Current.Bloom)
            BloomPainter.Draw(Place!.Bloom, target);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Running.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Running.Remove(this);
    }

    protected override void Submit(RenderQueue queue)
    {
        if (Place is not { IsAlive: true } place || queue.Camera is not { } camera)
            return;

        if (!camera.Passes.Contains(this))
        {
            camera.Passes.RemoveAll(static pass => pass is Scenery { IsAlive: false });
            camera.Passes.Insert(0, this);
        }

        StageQuality quality = StageQuality.Current;
        foreach ((Mesh mesh, Material material) in place.Waters)
        {
            if (quality.Water)
                queue.DrawMesh(mesh, material, Transform.LocalToWorld);
        }

        for (int i = 0; i < _layers.Length && quality.Glows; i++)
        {
            if (_layers[i] is { IsAlive: true, ActiveInHierarchy: true } layer)
                GlowPainter.Submit(queue, place.Layers[i].Glows, layer.Transform.LocalToWorld);
        }
    }

    private SceneObject ShowLayer(string name, Model model)
    {
        SceneObject layer = Transform.Find(name)?.SceneObject ?? new SceneObject(name, Transform) { Layer = SceneObject.Layer };
        layer.GetOrAddComponent<ModelRenderer>().Model = model;
        return layer;
    }
}
