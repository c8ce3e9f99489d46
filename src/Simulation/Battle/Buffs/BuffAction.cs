namespace Vexmoor.Simulation;

/// <summary>One thing that a buff does while it runs. Whatever an action changes when it starts, it takes back when it stops.</summary>
[TypeRegister(typeof(BuffAction))]
public abstract class BuffAction
{
    private bool _isActive;

    public Buff Buff { get; private set; }

    public BuffActionRes Res { get; private set; }

    /// <summary>
    /// New for every use of the object and 0 while it is pooled. Functions and hits can end the buff and hand the action to another
    /// one, so an action compares this before and after them.
    /// </summary>
    public uint VersionId { get; private set; }

    /// <summary>Changing it starts or stops the action.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value)
            {
                return;
            }

            _isActive = value;
            if (value)
            {
                OnStart();
            }
            else
            {
                OnStop();
            }
        }
    }

    public virtual BuffActionFlag Flag => 0;

    public virtual bool NeedUpdateFrame => false;

    protected Entity? Owner => Buff.Owner;

    protected BattleArea Area => Buff.BattleArea;

    /// <summary>Preloads what the record needs; called on a spare instance that is never initialised.</summary>
    public virtual void Warmup(BuffActionRes res, uint skinId)
    {
    }

    public virtual void Initialize(Buff buff, BuffActionRes res)
    {
        VersionId = buff.BattleArea.NextFreeId();
        _isActive = false;
        Buff = buff;
        Res = res;
        OnInitialize();
    }

    public void Uninitialize()
    {
        VersionId = 0;
        Buff = null;
        Res = null;
    }

    /// <summary>The buff was applied again without a change of its main source.</summary>
    public virtual void OnRefresh()
    {
    }

    /// <summary>The buff's periodic effect.</summary>
    public virtual void OnEffect()
    {
    }

    public virtual void UpdateFrame()
    {
    }

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnStop()
    {
    }

    /// <summary>Runs functions from the buff's main source on its owner.</summary>
    protected void RunOnOwner(FunctionRes[] functions) => Function.ExecFunction(functions, Area, Buff.MainSource, Owner);

    /// <summary>The entity that a record selects, with the buff's main source as executer and its owner as target.</summary>
    protected Entity? Select(EntitySelection selection) => BattleCommon.GetEntity(selection, Buff.MainSource, Owner);
}

/// <summary>An action with a parameter record.</summary>
public abstract class BuffAction<TMeta> : BuffAction
    where TMeta : class, new()
{
    public TMeta Meta { get; private set; }

    public sealed override void Warmup(BuffActionRes res, uint skinId)
    {
        if (res.Meta is TMeta meta)
        {
            Warmup(meta, skinId);
        }
    }

    public sealed override void Initialize(Buff buff, BuffActionRes res)
    {
        Meta = res.Meta as TMeta ?? new TMeta();
        base.Initialize(buff, res);
    }

    protected virtual void Warmup(TMeta meta, uint skinId)
    {
    }
}
