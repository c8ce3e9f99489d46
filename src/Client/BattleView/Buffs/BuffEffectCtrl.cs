namespace Vexmoor.Client;

/// <summary>
/// One behaviour of a buff's effect. What it does to the board it does between <see cref="OnInitialize"/> and
/// <see cref="OnUninitialize"/>; what it does to the model, between the two model hooks, which come in pairs as the model comes and goes.
/// </summary>
[TypeRegister(typeof(IBuffEffectCtrl))]
public abstract class BuffEffectCtrl : IBuffEffectCtrl
{
    private static readonly Dictionary<Type, BuffEffectCtrl> Table =
        TypeFactory.GetTypes(typeof(IBuffEffectCtrl)).Select(TypeFactory.CreateInstance).OfType<BuffEffectCtrl>()
            .ToDictionary(kind => kind.GetType());

    private bool _hasModel;

    protected BuffEffect Effect { get; private set; } = null!;

    protected BuffEffectCtrlRes Res { get; private set; } = null!;

    protected Buff Buff => Effect.Buff;

    /// <summary>The picture of the buff's owner.</summary>
    protected EntityPerformerCtrl View => Effect.View;

    /// <summary>A spare controller of the class, for warming up; none for a class that is no controller.</summary>
    public static BuffEffectCtrl? GetInstance(Type? type) => type == null ? null : Table.GetValueOrDefault(type);

    /// <summary>A started controller; none when the record names no class.</summary>
    public static BuffEffectCtrl? Create(BuffEffect effect, BuffEffectCtrlRes res)
    {
        if (GetInstance(res.Type)?.Alloc() is not { } controller)
        {
            return null;
        }

        controller.Effect = effect;
        controller.Res = res;
        controller.OnInitialize();
        controller.InitModel();
        return controller;
    }

    public static void Destroy(BuffEffectCtrl? controller)
    {
        if (controller == null)
        {
            return;
        }

        controller.UninitModel();
        controller.OnUninitialize();
        controller.Effect = null!;
        controller.Res = null!;
        controller.Recycle();
    }

    public virtual void Warmup(BuffEffectCtrlRes res, uint skinId)
    {
    }

    internal void InitModel()
    {
        if (_hasModel || !View.HasModel)
        {
            return;
        }

        _hasModel = true;
        OnInitModel();
    }

    internal void UninitModel()
    {
        if (!_hasModel)
        {
            return;
        }

        _hasModel = false;
        OnUninitModel();
    }

    protected abstract BuffEffectCtrl Alloc();

    protected abstract void Recycle();

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnUninitialize()
    {
    }

    protected virtual void OnInitModel()
    {
    }

    protected virtual void OnUninitModel()
    {
    }
}

/// <summary>A pooled kind of controller.</summary>
public abstract class BuffEffectCtrl<T> : BuffEffectCtrl
    where T : BuffEffectCtrl<T>, new()
{
    protected sealed override BuffEffectCtrl Alloc() => ObjectPool<T>.DefaultAlloc();

    protected sealed override void Recycle() => ObjectPool<T>.DefaultRecycle((T)this);
}

/// <summary>A kind of controller with parameters.</summary>
public abstract class BuffEffectCtrl<T, TMeta> : BuffEffectCtrl<T>
    where T : BuffEffectCtrl<T, TMeta>, new()
    where TMeta : class, new()
{
    private static readonly TMeta Defaults = new();

    protected TMeta Meta => Res.Meta as TMeta ?? Defaults;

    public sealed override void Warmup(BuffEffectCtrlRes res, uint skinId) => Warmup(res.Meta as TMeta ?? Defaults, skinId);

    protected virtual void Warmup(TMeta meta, uint skinId)
    {
    }
}
