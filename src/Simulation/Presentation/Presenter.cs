namespace Vexmoor.Simulation;

/// <summary>Where the simulation finds whoever shows it. Set it before a match is loaded and leave it until the match is unloaded.</summary>
public static class Presenter
{
    public static IBattlePresenter Current { get; set; } = NullPresenter.Instance;
}
