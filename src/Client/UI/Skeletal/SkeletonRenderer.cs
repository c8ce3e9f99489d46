namespace Vexmoor.Client;

public delegate void SkeletonRendererDelegate(SkeletonRenderer renderer);

/// <summary>
/// Shows a posed skeleton through the mesh renderer of its object, which it adds when there is none: one submesh for each run
/// of slots with the same material. The mesh is built after the frame's updates, and only while a dirty flag is set.
/// </summary>
public class SkeletonRenderer : Component, ILateUpdate
{
    private static uint _lastInstance;

    public SkeletonDataAsset? skeletonDataAsset;
    public string initialSkinName = "";

    /// <summary>It takes part in <see cref="FastMode"/>.</summary>
    public bool dynamicUpdateRate = true;

    public bool calculateNormals;
    public bool calculateTangents;

    /// <summary>The step in depth from one slot to the next.</summary>
    public float zSpacing;

    /// <summary>Otherwise only rigid attachments are drawn.</summary>
    public bool renderMeshes = true;

    /// <summary>A submesh keeps the triangles that it first had.</summary>
    public bool immutableTriangles;

    /// <summary>The triangles of mirrored bones are turned round, so that they still face the viewer.</summary>
    public bool frontFacing;

    public bool logErrors;

    /// <summary>Slots that always begin a submesh.</summary>
    public string[] submeshSeparators = [];

    private readonly List<SkeletonUtilitySubmeshRenderer> _submeshRenderers = [];
    private SkeletonMeshes? _meshes;

    /// <summary>Raised when the skeleton was made anew, which loses the colours and attachments that were set.</summary>
    public event SkeletonRendererDelegate? OnReset;

    /// <summary>Skeletons move on every second frame only, half of them on the odd ones.</summary>
    public static bool FastMode { get; set; }

    public Skeleton? skeleton { get; private set; }

    public bool valid => skeleton != null;

    public uint OstrakInstId { get; private set; }

    public List<SkeletonSlot?> submeshSeparatorSlots { get; } = [];

    public MeshRenderer MeshRenderer => field ??= SceneObject.GetOrAddComponent<MeshRenderer>();

    /// <summary>The triangles and materials must be made anew.</summary>
    [Runtime]
    public bool MeshDirty { get; set; }

    /// <summary>Set it after posing bones or recolouring slots.</summary>
    [Runtime]
    public bool StateDirty { get; set; }

    /// <summary>It draws with shared copies of the materials that have this shader.</summary>
    public string? SwitchShaderName
    {
        get;
        set => (MeshDirty, field) = (MeshDirty || value != field, value);
    }

    protected bool RunsAtHalfRate => dynamicUpdateRate && FastMode;

    protected bool SkipsFrame => RunsAtHalfRate && (OstrakInstId + Time.FrameCount) % 2 == 0;

    public static T AddOstrakComponent<T>(SceneObject target, SkeletonDataAsset? dataAsset)
        where T : SkeletonRenderer, new()
    {
        T added = target.AddComponent<T>();
        if (dataAsset != null)
        {
            added.skeletonDataAsset = dataAsset;
            added.Reset();
        }
        return added;
    }

    public static T NewOstrakGameObject<T>(SkeletonDataAsset? dataAsset)
        where T : SkeletonRenderer, new() => AddOstrakComponent<T>(new SceneObject("Skeleton"), dataAsset);

    /// <summary>Makes the skeleton anew from the asset.</summary>
    public virtual void Reset()
    {
        _meshes?.Destroy();
        MeshRenderer.Mesh = null;
        MeshRenderer.SharedMaterials = [];
        _meshes = null;
        skeleton = null;
        if (skeletonDataAsset is not { IsAlive: true })
        {
            if (logErrors)
            {
                Log.Error("Missing SkeletonData asset.");
            }

            return;
        }

        (skeleton, _meshes) = (new Skeleton(skeletonDataAsset.GetSkeletonData()), new SkeletonMeshes());
        if (initialSkinName is not (null or "" or SkinData.Default))
        {
            skeleton.SetSkin(initialSkinName);
        }

        submeshSeparatorSlots.Clear();
        submeshSeparatorSlots.AddRange(submeshSeparators.Select(skeleton.FindSlot));
        CollectSubmeshRenderers();
        MeshDirty = StateDirty = true;
        LateUpdate();
        if (MeshRenderer.IsVisible)
        {
            LoadAtlas();
        }

        OnReset?.Invoke(this);
    }

    public void CollectSubmeshRenderers()
    {
        _submeshRenderers.Clear();
        SceneObject.GetComponentsInChildren(_submeshRenderers);
    }

    public void LateUpdate()
    {
        if (!SkipsFrame)
        {
            UpdateMesh();
        }
    }

    public virtual void UpdateMesh()
    {
        if (skeleton == null || _meshes == null || (!MeshRenderer.Enabled && _submeshRenderers.Count == 0))
        {
            return;
        }

        if (!StateDirty && !MeshDirty)
        {
            // Textures arrive late, also for a skeleton that stands still, and must reach the copies.
            if (!string.IsNullOrEmpty(SwitchShaderName))
            {
                ShowMaterials(_meshes.Layout.Materials);
            }

            return;
        }

        Mesh mesh = MeshRenderer.Mesh = _meshes.Build(this, skeleton);
        ShowMaterials(_meshes.Layout.Materials);
        foreach (SkeletonUtilitySubmeshRenderer part in _submeshRenderers)
        {
            if (part.IsAlive)
            {
                part.SetMesh(MeshRenderer, mesh);
            }
        }
        MeshDirty = StateDirty = false;
    }

    internal void LoadAtlas() => skeletonDataAsset?.LoadAtlas();

    protected override void OnAuthored() => SceneObject.GetOrAddComponent<MeshRenderer>();

    protected override void OnCreate()
    {
        OstrakInstId = ++_lastInstance;
        MeshRenderer.BecameVisible += LoadAtlas;
        Reset();
    }

    protected override void OnDestroy()
    {
        MeshRenderer.BecameVisible -= LoadAtlas;
        _meshes?.Destroy();
        _meshes = null;
    }

    private void ShowMaterials(List<Material?> materials)
    {
        if (MeshRenderer.SharedMaterials.Length != materials.Count)
        {
            MeshRenderer.SharedMaterials = new Material?[materials.Count];
        }

        for (int i = 0; i < materials.Count; i++)
        {
            MeshRenderer.SharedMaterials[i] = Switched(materials[i]);
        }
    }

    private Material? Switched(Material? material)
    {
        if (material == null || string.IsNullOrEmpty(SwitchShaderName))
        {
            return material;
        }

        if (SharedMaterialMapper.GetOrCreateMat(material, SwitchShaderName, out Material? copy))
        {
            copy.Shader = Shader.FindOrPlaceholder(SwitchShaderName);
        }

        copy?.MainTexture = material.MainTexture;
        return copy;
    }
}
