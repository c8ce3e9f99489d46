namespace Vexmoor.Client;

/// <summary>The default material of one renderer, and the private copy that it shows while modifiers are in force.</summary>
public sealed class RendererMaterialInfo
{
    private Material _defMat = null!;
    private Material? _dynMat;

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

    public void Init(Renderer renderer) => (Rdr, _defMat, _dynMat) = (renderer, renderer.SharedMaterial!, null);

    public void Uninit()
    {
        DestroyDynMat();
        (Rdr, _defMat) = (null!, null!);
    }

    /// <summary>The private copy, made at the first call. With <paramref name="revert"/> it gets the default's values again.</summary>
    public Material GetDynMat(bool revert)
    {
        if (_dynMat == null)
        {
            Rdr.SharedMaterial = _dynMat = new Material(_defMat);
        }
        else if (revert)
        {
            _dynMat.CopyFrom(_defMat);
        }

        return _dynMat;
    }

    public void DestroyDynMat()
    {
        if (_dynMat == null)
        {
            return;
        }

        _dynMat.DestroyNow();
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
