namespace Vexmoor.Client;

public sealed class BecChangeMatertialMeta
{
    public string ShaderName = "";
    public string ShaderSufix = "";
}

/// <summary>Draws the owner with another shader.</summary>
[ResMeta(typeof(BecChangeMatertialMeta))]
public sealed class BecChangeMatertial : BuffEffectCtrl<BecChangeMatertial, BecChangeMatertialMeta>
{
    private readonly RmmChangeShader _look = new();

    private RendererMaterialCtrl? Materials => (View.Performer as RoleEntityPerformer)?.Rmc;

    protected override void OnInitModel()
    {
        _look.ShaderName = Meta.ShaderName;
        _look.ShaderSuffix = Meta.ShaderSufix;
        Materials?.AddModify(_look);
    }

    protected override void OnUninitModel() => Materials?.RmvModify(_look);
}
