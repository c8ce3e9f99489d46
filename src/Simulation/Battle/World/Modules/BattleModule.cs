namespace Vexmoor.Simulation;

/// <summary>A rule that a mode configuration plugs in by class name.</summary>
[TypeRegister(typeof(BattleModule), true)]
public abstract class BattleModule
{
    public BattleContext Context { get; private set; }

    public object Meta { get; private set; }

    public void Initialize(BattleContext context, object meta)
    {
        Context = context;
        Meta = meta;
        OnInitialize();
    }

    public void Uninitialize()
    {
        OnUninitialize();
        Context = null;
    }

    /// <summary>Called after every star-up with the new card, which the module may replace.</summary>
    public virtual void ModifyAssembleChessmanData(BattlePlayer player, ref ChessmanCardData card, ref List<ChessmanCardData> consumed) { }

    protected virtual void OnInitialize() { }

    protected virtual void OnUninitialize() { }
}

/// <summary>A special rule of a mode.</summary>
[SerializableMeta(typeof(BattleModule))]
public sealed class BattleModuleRes : SerializableMeta;

