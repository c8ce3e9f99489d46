namespace Vexmoor.Client;

public enum EBattlePassportType
{
    Award,
    WeekTask,
    SeasonTask,
    Shop,
}

/// <summary>A tab of the pass screen. It is made once, and listens to the pass only between these two calls.</summary>
public interface IBattlePassportView
{
    SceneObject SceneObject { get; }

    void Enter();

    void Leave();
}
