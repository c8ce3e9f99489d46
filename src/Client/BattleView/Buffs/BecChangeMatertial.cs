namespace Vexmoor.Client;

public sealed class BecChangeMatertialMeta
{
    /// <summary>The shader's name. May be left out.</summary>
    public string ShaderName = "";

    /// <summary>Without <see cref="ShaderName"/>: added to the name of the figure's own shader.</summary>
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
