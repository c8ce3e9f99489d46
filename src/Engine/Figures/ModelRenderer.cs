namespace Vexmoor.Engine;

/// <summary>
/// Shows a model, in a scene or inside a panel. Setting the model gives the object a child for each node, which follows the pose,
/// and an <see cref="Animator"/> with the model's clips. Models with equal mesh and material are one draw call, outlines included.
/// </summary>
public sealed class ModelRenderer : Renderer
{
    private const int Header = 2;

    /// <summary>How far clips carry a figure out of its box at rest.</summary>
    private const float Leeway = 1f;

    /// <summary>How many times larger or smaller it must get to change its mesh, which one would see while a figure crosses the board.</summary>
    private const float MeshLeeway = 1.3f;

    private static readonly int MainColorId = ShaderIds.Of("_MainColor");
    private static readonly List<ModelRenderer> Running = [];

    private Transform[] _nodes = [];
    private Vector4[] _instance = [];
    private ModelPose? _pose;
    private int _posedFrame = -1;
    private bool? _isSmall;

    public ModelRenderer() => SharedMaterial = ModelMaterials.Solid;

    public Model? Model
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            field = value;
            _isSmall = null;
            _pose = value == null ? null : new ModelPose(value);
            _instance = new Vector4[Header + InstanceData.MatrixLength * (value?.Parts.Length ?? 0)];
            _nodes = Array.ConvertAll(value?.Nodes ?? [], node => Transform.Find(node.Name) ?? AddNode(node.Name));
            Settle();
            if (value?.Motions is { } motions)
            {
                SceneObject.GetOrAddComponent<Animator>().Controller = motions.Controller;
            }
        }
    }

    /// <summary>The colour of the vertices that are marked as team-coloured.</summary>
    public Color TeamColor { get; set; } = Color.FromRgba(0x35C48DFF);

    /// <summary>How far it pales towards white, on top of what the clip adds; 0.5 is a clear hit.</summary>
    public float Flash { get; set; }

    /// <summary>1 is solid, 0 gone. It multiplies the clip's fade and the alpha of "_MainColor".</summary>
    public float Fade { get; set; } = 1;

    public bool CastsShadow { get; set; } = true;

    public override Bounds? Bounds =>
        Model is { } model
            ? (model.Bounds with { Size = model.Bounds.Size + new Vector3(2 * Leeway) }).Transformed(Transform.LocalToWorld) : null;

    /// <summary>The scenery whose backdrop it belongs to, if any.</summary>
    internal Scenery? StandsStillIn { get; set; }

    protected override Material DefaultMaterial => ModelMaterials.Solid;

    private float Opacity
    {
        get
        {
            Color tint = Block is { } block && block.Has(MainColorId) ? block.GetColor(MainColorId)
                : MaterialAt(0).HasProperty(MainColorId) ? MaterialAt(0).GetColor(MainColorId) : Color.White;
            return Fade * _pose!.Fade * tint.A;
        }
    }

    public override void Prepare()
    {
        Model?.Mesh.Prepare();
        if (StageQuality.Current.FarMeshes)
        {
            Model?.FarMesh?.Prepare();
        }

        foreach (Material material in (ReadOnlySpan<Material>)[MaterialAt(0), ModelMaterials.Translucent, ModelMaterials.Depth])
        {
            material.Shader.Compile(material, forMesh: true);
        }
    }

    /// <summary>Adds the shadows of the models that the camera sees to the queue of a shadow map.</summary>
    internal static void SubmitCasters(RenderQueue queue, Camera camera)
    {
        foreach (ModelRenderer renderer in Running)
        {
            if (renderer is { IsVisible: true, CastsShadow: true, Model.IsAlive: true, Opacity: > 0.4f }
                && camera.Draws(renderer.SceneObject.Layer))
            {
                queue.DrawMesh(renderer.Model.Mesh, ModelMaterials.ShadowCaster, renderer._instance, submesh: ModelMesh.CastersSubmesh);
            }
        }
    }

    /// <summary>Mixes a clip into the pose, after clips of the weight <paramref name="before"/> in the same frame.</summary>
    internal void Mix(ReadOnlySpan<MotionTrack> tracks, float time, float weight, float before)
    {
        if (before == 0)
        {
            _pose?.Rest();
        }

        _pose?.Add(tracks, time, weight);
        if (before + weight > 0.999f)
        {
            Settle();
        }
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
        if (Model is not { IsAlive: true } model || Opacity is not (> 0 and var opacity))
        {
            return;
        }

        if (queue != Backdrop.Queue && StandsStillIn?.HasBackdropFor(queue.Camera) == true)
        {
            return;
        }

        if (_posedFrame != Time.FrameCount)
        {
            Settle();
        }

        WriteInstance(opacity);
        var scenery = Scenery.SeenBy(queue.Camera);
        if (scenery == null && !Atmosphere.IsSetFor(queue))
        {
            model.Studio.SetFor(queue, queue.View.View);
            LampPicker.SetFor(queue, [], queue.View.View, 0);
        }

        StageQuality quality = StageQuality.Current;
        if (CastsShadow && model.FootRadius > 0 && (scenery == null || quality.ShadowMapSize == 0))
        {
            SubmitFootShadow(queue, model.FootRadius, opacity);
        }

        Mesh mesh = quality.FarMeshes && model.FarMesh is { } far && IsSmallIn(queue) ? far : model.Mesh;
        Material material = MaterialAt(0);
        bool blends = material.State.Blend != BlendMode.Opaque;
        if (opacity >= 1 && !blends)
        {
            SubmitSolid(queue, mesh, material, outlined: model.Nodes.Length > 0 ? quality.FigureOutlines : quality.PropOutlines);
            return;
        }

        queue.DrawMesh(mesh, ModelMaterials.Depth, _instance);
        queue.DrawMesh(mesh, blends ? material : ModelMaterials.Translucent, _instance, 1, Block);
    }

    private bool IsSmallIn(RenderQueue queue)
    {
        if (queue.Camera is not { } camera)
        {
            return false;
        }

        ref readonly Matrix4x4 world = ref Transform.LocalToWorld;
        float pixels = camera.DrawnSize.Height / 2 * queue.View.Projection.M22 * world.Y.AsVector3().Length() * Model!.Size;
        float leeway = _isSmall switch { true => MeshLeeway, false => 1 / MeshLeeway, null => 1 };
        _isSmall = pixels < leeway * Model.FarPixels * (queue.View.IsOrthographic ? 1 : queue.View.DepthOf(world.Translation));
        return _isSmall.Value;
    }

    private void SubmitSolid(RenderQueue queue, Mesh mesh, Material material, bool outlined)
    {
        // With per-vertex lighting the outline gets its own draw call, whose shader skips the lighting.
        bool apart = outlined && Quality.MaximumShaderDetail < 200;
        material = apart && material == ModelMaterials.Solid ? ModelMaterials.Figure : material;
        queue.DrawMesh(mesh, material, _instance, 1, Block, outlined && !apart ? ModelMesh.OutlinedSubmesh : ModelMesh.SurfaceSubmesh);
        queue.DrawMesh(mesh, ModelMaterials.Floor, _instance, 1, Block, ModelMesh.FloorSubmesh);
        if (apart)
        {
            queue.DrawMesh(mesh, ModelMaterials.Outline, _instance, submesh: ModelMesh.OutlineSubmesh);
        }
    }

    private Transform AddNode(string name) => new SceneObject(name, Transform) { Layer = SceneObject.Layer }.Transform;

    private void Settle()
    {
        _posedFrame = Time.FrameCount;
        _pose?.Solve(Time.Now);
        for (int i = 0; i < _nodes.Length; i++)
        {
            ModelNode node = Model!.Nodes[i];
            ref readonly Matrix4x4 part = ref _pose!.Matrices[node.Part];
            _nodes[i].LocalPosition = Vector3.Transform(node.Position, part);
            _nodes[i].LocalRotation = Quaternion.LookRotation(part.Z.AsVector3(), part.Y.AsVector3()) * node.Rotation;
        }
    }

    private void WriteInstance(float opacity)
    {
        _instance[0] = TeamColor.WithAlpha(MathF.Min(opacity, 1)).ToVector();
        _instance[1] = new Vector4(Flash + _pose!.Flash);
        for (int i = 0; i < _pose.Matrices.Length; i++)
        {
            InstanceData.WriteMatrix(_pose.Matrices[i] * Transform.LocalToWorld, _instance.AsSpan(Header + InstanceData.MatrixLength * i));
        }
    }

    /// <summary>A tight disc and a wide faint one, which stay on the ground when the figure jumps.</summary>
    private void SubmitFootShadow(RenderQueue queue, float radius, float opacity)
    {
        ref readonly Matrix4x4 world = ref Transform.LocalToWorld;
        Vector3 right = world.X.AsVector3() * radius, ahead = world.Z.AsVector3() * radius;
        var middle = Vector3.Transform(_pose!.Matrices[0].Translation with { Y = 0.012f }, world);
        Span<Vertex> corners = queue.AddQuads<Vertex>(2, BuiltInMaterials.BlobShadow);
        var violet = new Color(0.1f, 0.05f, 0.18f);
        Quad.Write(corners, middle + 0.25f * right + 0.2f * ahead, 1.55f * right, 1.55f * ahead, Quad.WholeTexture,
            violet.WithAlpha(0.4f * opacity));
        Quad.Write(corners[4..], middle, 1.45f * right, 1.45f * ahead, Quad.WholeTexture, violet.WithAlpha(0.6f * opacity));
    }
}
