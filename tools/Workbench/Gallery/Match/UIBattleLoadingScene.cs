/*
 * Shows the loading screen of a match stopped part way, solo, in teams or with an operator's
 * picture. Show starts a match, runs it only until the screen has player icons, then gives four
 * players a fixed progress. Offered copies its picture and adds its entry before Show, so that
 * both exist when the screen opens.
 */
namespace Vexmoor.Workbench;

public sealed class UIBattleLoadingScene : SeatedScene
{
    public void Solo() => Show(mode: 0);

    public void Teams() => Show(WatchedMatch.TeamMode);

    /// <summary>With the operator's picture, as if it had been downloaded.</summary>
    public void Offered()
    {
        string path = FileDownloadMgr.Instance.BaseSavePath + FileDownloadMgr.NotVerFolder + "offer.png";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.Copy(ContentSources.PathOf("sprites/art/season-1.png"), path, overwrite: true);
        SelfPlayerInfo.Instance.ADSImageData.Add(new ADSInfo(1, "offer.png", Limit: 0, StartTime: 0, EndTime: long.MaxValue, default));
        Show(mode: 0);
    }

    private void Show(int mode)
    {
        WatchedMatch.Start(new MatchSettings(8, Seed, false, mode));
        WatchedMatch.RunUntil(() => UIBattleLoading.Instance.Icons.Count > 0);
        foreach ((uint player, uint progress) in (ReadOnlySpan<(uint, uint)>)[(1, 64), (4, 86), (5, 72), (8, 41)])
        {
            UIBattleLoading.Instance.UpdateProgress(player, progress);
        }

        // No time passes before the picture, as the match would load on.
        for (int i = 0; i < UIBattleLoading.Instance.Icons.Count; i++)
        {
            UIBattleLoadingPlayerIcon icon = UIBattleLoading.Instance.Icons[i];
            // Sets the bar without a tween, as no time will pass to play one; percent becomes a
            // share, so 64 gives 0.64.
            icon.Progress.FreshValueNoTween(icon.ProgressValue / 100f);
        }
    }
}
