namespace Vexmoor.Workbench;

/// <summary>The tutorial match, played by its tips up to one of them.</summary>
public sealed class TutorialScene : HallScene
{
    protected internal override bool IsSlowToCheck => true;

    protected internal override float SettleSeconds => 0;

    public void Welcome() => PlayTo("Lesson_1_Welcome");

    public void Buy() => PlayTo("Lesson_1_Buy");

    public void Place() => PlayTo("Lesson_1_Place");

    private void PlayTo(string tip)
    {
        GuideManager.EnterGuideBattle();
        WatchedMatch.RunUntil(() => !BattleLoadingState.IsInstanceActive);
        new Pupil(Driver).FollowUntil(tip);
    }
}
