namespace Vexmoor.Simulation;

/// <summary>Switches another component off and on by turns. List it after that component.</summary>
[ResMeta(typeof(ResComStateSwitch))]
[DynMeta(typeof(DynComStateSwitch))]
public sealed class ComComStateSwitch : UpdatingCom<ResComStateSwitch>
{
    private ComBase _switched;
    private bool _isOn;
    private int _timeMs;

    public override void UpdateFrame()
    {
        _timeMs += BattleArea.MsPerFrame;
        Refresh();
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        _isOn = true;
        _timeMs = -createInfo.GetMeta<DynComStateSwitch>()?.DelayMs ?? 0;
        _switched = Entity.GetComponent(Meta.ComType);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Refresh();
    }

    private void Refresh()
    {
        bool wanted = Meta.InitState;
        if (_timeMs >= 0)
        {
            _timeMs = (int)FixedMath.Rem(_timeMs, Meta.DisableTimeMs + Meta.EnableTimeMs);
            wanted = Meta.InitState ? _timeMs < Meta.EnableTimeMs : _timeMs >= Meta.DisableTimeMs;
        }

        if (wanted == _isOn)
        {
            return;
        }

        _isOn = wanted;
        _switched?.ModifySelfEnable(wanted);
    }
}

public sealed class ResComStateSwitch
{
    /// <summary>The class name of the switched component.</summary>
    public string ComType;

    /// <summary>Whether the cycle begins with the component on.</summary>
    public bool InitState;

    /// <summary>How long it is off.</summary>
    public int DisableTimeMs = 1000;

    /// <summary>How long it is on.</summary>
    public int EnableTimeMs = 1000;
}

public sealed class DynComStateSwitch : DynMeta
{
    public int DelayMs;
}
