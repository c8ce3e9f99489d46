namespace Vexmoor.Engine;

/// <summary>
/// Shows a place and lights all models for the cameras that draw its layer; of several, the one enabled last counts.
/// Each layer of the place is a child object of that name. The whole may be moved and turned, but not scaled.
/// </summary>
public sealed class Scenery : Drawable, ICameraPass
{
    private const string SpinningName = "Spinning";

    private static readonly int FloorMapId = ShaderIds.Of("_FloorMap");
    private static readonly int FloorAreaId = ShaderIds.Of("_FloorArea");
    private static readonly int FloorShadeColorId = ShaderIds.Of("_FloorShadeColor");
    private static readonly List<Scenery> Running = [];

    private readonly Backdrop _backdrop = new();
    private ModelRenderer[] _layers = [];

    public Place? Place
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            field = value;
            foreach (ModelRenderer layer in _layers)
            {
                layer.SceneObject.DestroyNow();
            }

            _layers = Array.ConvertAll(value?.Layers ?? [], layer => ShowLayer(layer.Name, layer.Still, layer.Spinning));
        }
    }

    /// <summary>The viewpoint of the place whose light and air are used; empty or unknown, the usual one.</summary>
    public string Viewpoint { get; set; } = "";

    /// <summary>Four colours in place of the sky's own: at the horizon, in the middle, on top, and of the sunset.</summary>
    public Color[] SkyColors { get; set; } = [];

    private Sky? Sky => Place!.Sky is { } sky && SkyColors is [var low, var middle, var top, var sunset]
        ? sky with { Low = RgbOf(low), Middle = RgbOf(middle), Top = RgbOf(top), Sunset = RgbOf(sunset) }
        : Place.Sky;

    private Viewpoint Seen => Place!.Viewpoints.TryGetValue(Viewpoint, out Viewpoint named) ? named : Place.Viewpoints.GetAt(0).Value;

    private Atmosphere Air
    {
        get
        {
            Atmosphere air = Seen.Atmosphere;
            air.FogShape.Z *= StageQuality.Current.Fog ? 1 : 0;
            air.Vignette.A *= StageQuality.Current.Vignette ? 1 : 0;
            return air;
        }
    }

    /// <summary>The scenery that lights what the camera sees, if any.</summary>
    public static Scenery? SeenBy(Camera? camera)
    {
        for (int i = Running.Count - 1; i >= 0 && camera != null; i--)
        {
            if (Running[i].Place is { IsAlive: true } && camera.Draws(Running[i].SceneObject.Layer))
            {
                return Running[i];
            }
        }

        return null;
    }

    /// <summary>Puts the camera at the <see cref="Viewpoint"/>.</summary>
    public void Aim(Camera camera)
    {
        if (Place == null)
        {
            return;
        }

        camera.Transform.Position = Transform.TransformPoint(Seen.Eye);
        camera.Transform.Rotation = Transform.Rotation * Quaternion.LookRotation(Seen.Target - Seen.Eye);
        camera.FieldOfView = Seen.FieldOfView;
    }

    void ICameraPass.BeforeDraw(RenderQueue queue)
    {
        if (SeenBy(queue.Camera) != this)
        {
            return;
        }

        Atmosphere air = Air;
        air.SetFor(queue, Transform.WorldToLocal);
        queue.Values.SetTexture(FloorMapId, Place!.FloorMap);
        queue.Values.SetVector(FloorAreaId, Place.FloorArea);
        queue.Values.SetVector(FloorShadeColorId, Atmosphere.ToSrgb(air.Shade));
        SetLamps(queue);
        SunShadow.Draw(queue, air, Transform, StageQuality.Current);
        if (HasBackdropFor(queue.Camera))
        {
            return;
        }

        _backdrop.Release();
        SubmitSky(queue);
    }

    bool ICameraPass.DrawBackground(RenderQueue queue, RenderTexture target)
    {
        if (!HasBackdropFor(queue.Camera))
        {
            return false;
        }

        _backdrop.Draw(queue, target, this, _layers, Air);
        return true;
    }

    void ICameraPass.AfterDraw(RenderQueue queue, RenderTexture target)
    {
        if (SeenBy(queue.Camera) != this)
        {
            return;
        }

        SunShadow.Release();
        if (StageQuality.Current.Bloom || (queue.Camera!.AlwaysBlooms && !Graphics.IsSoftware))
        {
            BloomPainter.Draw(Place!.Bloom, target);
        }
    }

    /// <summary>Whether it draws its still layers and the sky itself, as a <see cref="Backdrop"/>.</summary>
    internal bool HasBackdropFor(Camera? camera) => StageQuality.Current.KeepsBackdrop && SeenBy(camera) == this;

    internal void SetLamps(RenderQueue queue) => LampPicker.SetFor(queue, Place!.Lamps, Transform.WorldToLocal, StageQuality.Current.Lamps);

    internal void SubmitSky(RenderQueue queue) => SkyPainter.Submit(queue, StageQuality.Current.Sky ? Sky : null);

    protected override void OnEnable()
    {
        base.OnEnable();
        Running.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Running.Remove(this);
        _backdrop.Release();
    }

    protected override void Submit(RenderQueue queue)
    {
        if (Place is not { IsAlive: true } place || queue.Camera is not { } camera)
        {
            return;
        }

        if (!camera.Passes.Contains(this))
        {
            camera.Passes.RemoveAll(static pass => pass is Scenery { IsAlive: false });
            camera.Passes.Insert(0, this);
        }

        StageQuality quality = StageQuality.Current;
        if (quality.Water)
        {
            SubmitWaters(queue, place);
        }

        if (quality.Glows)
        {
            SubmitGlows(queue, mist: true);
            SubmitGlows(queue, mist: false);
        }
    }

    private static Vector3 RgbOf(Color color) => color.ToVector().AsVector3();

    /// <summary>
    /// The software renderer draws them over the backdrop before all else: it fills their pixels while it prepares the figures.
    /// A graphics card draws them last, when the least of them is left to shade. The picture is the same.
    /// </summary>
    private void SubmitWaters(RenderQueue queue, Place place)
    {
        bool comesFirst = Graphics.IsSoftware && HasBackdropFor(queue.Camera);
        queue.Place(SortingLayer, comesFirst ? SortingOrder - 1 : SortingOrder, Transform.Position);
        foreach ((Mesh mesh, Material material) in place.Waters)
        {
            queue.DrawMesh(mesh, material, Transform.LocalToWorld);
        }

        queue.Place(SortingLayer, SortingOrder, Transform.Position);
    }

    private void SubmitGlows(RenderQueue queue, bool mist)
    {
        for (int i = 0; i < _layers.Length; i++)
        {
            if (_layers[i] is { IsAlive: true, SceneObject.ActiveInHierarchy: true } layer)
            {
                GlowPainter.Submit(queue, Place!.Layers[i].Glows, layer.Transform.LocalToWorld, mist);
            }
        }
    }

    private ModelRenderer ShowLayer(string name, Model still, Model? spinning)
    {
        SceneObject layer = Transform.Find(name)?.SceneObject ?? new SceneObject(name, Transform) { Layer = SceneObject.Layer };
        if (spinning != null)
        {
            SceneObject child = layer.Transform.Find(SpinningName)?.SceneObject
                ?? new(SpinningName, layer.Transform) { Layer = layer.Layer };
            child.GetOrAddComponent<ModelRenderer>().Model = spinning;
        }

        ModelRenderer renderer = layer.GetOrAddComponent<ModelRenderer>();
        (renderer.Model, renderer.StandsStillIn) = (still, this);
        return renderer;
    }
}
