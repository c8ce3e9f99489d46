namespace Vexmoor.Simulation;

public sealed class BaComCtrlMeta
{
    /// <summary>The name of a component class.</summary>
    public string ComType;

    /// <summary>True takes back one switching-off, false adds one, until the buff ends.</summary>
    public bool State;
}

/// <summary>Switches one of the owner's components on or off.</summary>
[ResMeta(typeof(BaComCtrlMeta))]
public sealed class BaComCtrl : BuffAction<BaComCtrlMeta>
{
    private PoolObjectHandle<ComBase> _com;

    protected override void OnStart()
    {
        _com = Owner.GetComponent(Meta.ComType);
        _com.Value?.ModifySelfEnable(Meta.State);
    }

    protected override void OnStop()
    {
        _com.Value?.ModifySelfEnable(!Meta.State);
        _com = default;
    }
}
