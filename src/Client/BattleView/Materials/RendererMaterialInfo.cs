namespace Vexmoor.Client;

/// <summary>The default material of one renderer, and the private copy that it shows while modifiers are in force.</summary>
public sealed class RendererMaterialInfo
{
    private Material _defMat = null!;
    private Material? _dynMat;

    // The copy outlives its use, so that a look that comes and goes allocates only once.
    private Material? _spare;

    public Renderer Rdr { get; private set; } = null!;

    public Material DefMat
    {
        get => _defMat;
        set
        {
            _defMat = value;
            Rdr.SharedMaterial = CurMat;
        }
    }

    public Material CurMat => _dynMat ?? _defMat;

    public void Init(Renderer renderer)
    {
        Rdr = renderer;
        _defMat = renderer.SharedMaterial!;
        _dynMat = null;
    }

    public void Uninit()
    {
        DestroyDynMat();
        _spare?.DestroyNow();
        Rdr = null!;
        _defMat = null!;
        _spare = null;
    }

    /// <summary>The private copy, made at the first call. With <paramref name="revert"/> it gets the default's values again.</summary>
    public Material GetDynMat(bool revert)
    {
        if (_dynMat == null)
        {
            Rdr.SharedMaterial = _dynMat = _spare ??= new Material(_defMat);
            _dynMat.Shader = _defMat.Shader;
            _dynMat.CopyFrom(_defMat);
        }
        else if (revert)
        {
            _dynMat.CopyFrom(_defMat);
        }

        return _dynMat;
    }

    /// <summary>Shows the default material again.</summary>
    public void DestroyDynMat()
    {
        if (_dynMat == null)
        {
            return;
        }

        _dynMat = null;
        Rdr.SharedMaterial = _defMat;
    }

    public void Apply(List<RendererMaterialModify> modifiers)
    {
        if (modifiers.Count == 0)
        {
            DestroyDynMat();
        }

        foreach (RendererMaterialModify modifier in modifiers)
        {
            modifier.Apply(this);
        }
    }
}
