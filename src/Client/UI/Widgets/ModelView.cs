namespace Vexmoor.Client;

/// <summary>
/// A figure, prop or effect inside a window. It stands on a stage of its own, far from the scene, and is drawn into a picture;
/// so it is ordered, clipped and faded like any graphic. A figure is fitted into the rectangle, and a drag turns it.
/// </summary>
public sealed class ModelView : RawImage, ILateUpdate, IDragHandler, IPointerClickHandler
{
    private const string StageLayer = "UIChess";
    private const float StageDistance = 50;
    private const float StageFloor = -2000;
    private const float DegreesOfAUnit = 0.6f;

    /// <summary>Room for limbs in motion and for the shadow, as a factor of the figure's size at rest.</summary>
    private const float Leeway = 1.1f;

    /// <summary>Solid things are drawn at up to twice their size, which smooths edges also without a graphics card.</summary>
    private const float Oversampling = 2, MaxOversampledPixels = 1280;

    private static readonly List<ModelView?> Stages = [];

    /// <summary>Degrees by which the view looks down.</summary>
    public float Tilt = 14;

    /// <summary>Degrees by which a new figure is turned away from the viewer.</summary>
    public float StartYaw = 18;

    /// <summary>Off: a drag goes to the list around it.</summary>
    public bool CanTurn = true;

    /// <summary>Units of the stage that the rectangle's height shows, around the origin. 0 fits the figure; effects need a value.</summary>
    public float ViewHeight;

    /// <summary>The resource key of the template that is shown; at run time see <see cref="Show"/>.</summary>
    public string Model = "";

    private uint _skinId;
    private Camera? _camera;
    private Transform? _turntable;
    private Bounds _figure;
    private bool _isSolid;

    /// <summary>Raised with the new object whenever one is put on the stage: by <see cref="Show"/>, or when the view is enabled.</summary>
    public event Action<SceneObject>? Staged;

    public Signal OnClick { get; } = new();

    /// <summary>None while the view is empty or not active.</summary>
    public SceneObject? Shown { get; private set; }

    [Runtime]
    public float Yaw { get; set; }

    /// <summary>Shows the template of a resource key, which may hold a skin slot. None empties the view; the same key is free.</summary>
    public void Show(string? key, uint skinId = 0)
    {
        key ??= "";
        if (key == Model && skinId == _skinId)
        {
            return;
        }

        Model = key;
        _skinId = skinId;
        if (IsActiveAndEnabled)
        {
            Restage();
        }
    }

    /// <summary>Shows the model of an entity record.</summary>
    public void ShowPiece(uint entityId, uint skinId = 0) =>
        Show(BattleMetas.Instance.GetEntityRes(entityId)?.PerformerRes.ResPath, skinId);

    /// <summary>Plays a state of the figure's animator, such as "attack01".</summary>
    public void Play(string state) => Shown?.GetComponentInChildren<Animator>()?.Play(state);

    public bool AcceptsDrag(PointerEvent pointer) => CanTurn;

    public void OnDrag(PointerEvent pointer) => Yaw -= pointer.Delta.X / UIScreen.PixelsPerUnit * DegreesOfAUnit;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!pointer.IsDragging)
        {
            OnClick.Raise();
        }
    }

    public void LateUpdate()
    {
        Vector2 size = RectTransform.Rect.Size;
        if (_camera is not { IsAlive: true } || size.X < 1 || size.Y < 1)
        {
            return;
        }

        SizePicture(size * UIScreen.PixelsPerUnit);
        _camera.Enabled = Alpha > 0 && !ScreenCover.Hides(Transform);
        Aim(_camera, size.X / size.Y);
        _turntable!.LocalRotation = Quaternion.Euler(0, Yaw, 0);
    }

    protected override void OnEnable() => Restage();

    protected override void OnDisable() => Unstage();

    protected override void BuildMesh(UIMesh mesh, Rect rect)
    {
        if (Picture != null)
        {
            base.BuildMesh(mesh, rect);
        }
    }

    private static Bounds BoundsOf(SceneObject figure, Transform space)
    {
        Vector3 min = Vector3.Zero, max = Vector3.Zero;
        foreach (ModelRenderer renderer in figure.GetComponentsInChildren<ModelRenderer>())
        {
            Bounds box = (renderer.Model?.Bounds ?? default).Transformed(renderer.Transform.LocalToWorld * space.WorldToLocal);
            min = Vector3.Min(min, box.Min);
            max = Vector3.Max(max, box.Max);
        }

        return min == max ? new Bounds(Vector3.UnitY, new Vector3(2)) : Bounds.FromCorners(min, max);
    }

    private void Restage()
    {
        Unstage();
        if (SkinUtility.LoadRes<Template>(Model, _skinId) is not { } template)
        {
            return;
        }

        var stage = new SceneObject("ModelStage");
        stage.MoveToScene(Scene.Persistent);
        stage.Transform.Position = new Vector3(TakeStage() * StageDistance, StageFloor, 0);
        _camera = AddCamera(stage);
        _turntable = new SceneObject("Turntable", stage.Transform).Transform;

        // Figures come from their pools. An effect gets a copy of its own, as those who show it recolour it and hang things on it.
        bool isFigure = template.Prototype.GetComponent<RoleEntityPerformer>() != null;
        SceneObject shown = Shown = isFigure ? Util.CreateRoleObj(Model, _skinId, _turntable)! : template.Instantiate(_turntable);
        shown.SetActive(true);
        shown.SetLayerRecursively(Layers.NameToLayer(StageLayer));
        Staged?.Invoke(shown);
        _isSolid = shown.GetComponentInChildren<ModelRenderer>() != null
            || shown.GetComponentInChildren<ParticleSystem>() is { HoldsModels: true };
        _figure = BoundsOf(shown, _turntable);
        Yaw = StartYaw;
        LateUpdate();
    }

    private void Unstage()
    {
        if (_camera == null)
        {
            return;
        }

        Util.RecycleObj(Shown);
        _camera.IfAlive()?.Transform.Parent!.SceneObject.DestroyNow();
        Stages[Stages.IndexOf(this)] = null;
        RenderTexturePool.Give(Picture as RenderTexture);
        Picture = null;
        Shown = null;
        _camera = null;
    }

    private int TakeStage()
    {
        if (!Stages.Contains(null))
        {
            Stages.Add(null);
        }

        int free = Stages.IndexOf(null);
        Stages[free] = this;
        return free;
    }

    private static Camera AddCamera(SceneObject stage)
    {
        Camera camera = new SceneObject("Camera", stage.Transform).AddComponent<Camera>();
        camera.Enabled = false;
        camera.Orthographic = true;
        camera.FarClip = StageDistance;
        camera.CullingMask = Layers.MaskOf(StageLayer);
        camera.BackgroundColor = Color.Clear;
        return camera;
    }

    private void SizePicture(Vector2 pixels)
    {
        pixels *= _isSolid ? Math.Clamp(MaxOversampledPixels / MathF.Max(pixels.X, pixels.Y), 1, Oversampling) : 1;
        int width = (int)MathF.Ceiling(pixels.X), height = (int)MathF.Ceiling(pixels.Y);
        if (Picture is { IsAlive: true } && Picture.Width == width && Picture.Height == height)
        {
            return;
        }

        RenderTexturePool.Give(Picture as RenderTexture);
        Picture = _camera!.TargetTexture = RenderTexturePool.Take(width, height);
    }

    private void Aim(Camera camera, float aspect)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(Tilt));
        var reach = Vector3.Max(Vector3.Abs(_figure.Min), Vector3.Abs(_figure.Max));
        float radius = MathF.Max(reach.X, reach.Z);
        float fitted = Leeway * MathF.Max(_figure.Extents.Y * cos + radius * sin, radius / aspect);
        Vector3 middle = ViewHeight > 0 ? Vector3.Zero : new Vector3(0, _figure.Center.Y, 0);

        camera.OrthographicSize = ViewHeight > 0 ? ViewHeight / 2 : fitted;
        camera.Transform.LocalRotation = Quaternion.Euler(Tilt, 0, 0);
        camera.Transform.LocalPosition = middle + new Vector3(0, sin, -cos) * (StageDistance / 2);
    }
}
