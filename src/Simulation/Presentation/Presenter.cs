namespace Vexmoor.Simulation;

/// <summary>
/// Where the simulation finds whoever shows it. Set it before a match is loaded and leave it until the match is unloaded.
/// </summary>
public static class Presenter
{
    /// <summary>What is set comes back guarded, and so does every view it makes: no fault of theirs reaches the rules.</summary>
    [field: ThreadStatic]
    public static IBattlePresenter Current
    {
        get => field ?? NullPresenter.Instance;
        set => field = value is NullPresenter or GuardedPresenter ? value : new GuardedPresenter(value);
    }
}
