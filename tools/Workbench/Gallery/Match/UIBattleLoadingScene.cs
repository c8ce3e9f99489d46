namespace Vexmoor.Workbench;

public sealed class UIBattleLoadingScene : SeatedScene
{
    public void Solo() => Show(mode: 0);

    public void Teams() => Show(WatchedMatch.TeamMode);

    private void Show(int mode)
    {
        WatchedMatch.Start(new MatchSettings(8, Seed, false, mode));
        WatchedMatch.RunUntil(() => UIBattleLoading.Instance.Icons.Count > 0);
        foreach ((uint player, uint progress) in (ReadOnlySpan<(uint, uint)>)[(1, 64), (4, 86), (5, 72), (8, 41)])
        {
            UIBattleLoading.Instance.UpdateProgress(player, progress);
        }
    }
}
