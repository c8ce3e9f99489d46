/*
 * Chooses the background piece from the state of the match. Follow may be called every frame,
 * because it remembers the piece it last asked for and starts a fade only when the choice changes.
 */
namespace Vexmoor.Client;

/// <summary>The music of a match: one piece for preparing, one for fighting, and one for the last two camps.</summary>
internal sealed class MatchMusic
{
    private const float FadeSeconds = 0.4f;

    private string? _playing;

    public void Follow(BattleContext match)
    {
        if (match is not { Started: true, Finished: false })
            return;
        int camps = 0;
        foreach (BattleTeam team in match.PlayerMgr.TeamList)
            camps += team.IsFinish ? 0 : 1;
        // The final piece outranks the phase, but a match that began with two teams never gets it.
        // The fight test relies on the order of the RoundPhase values.
        string piece = camps <= 2 && match.PlayerMgr.TeamList.Count > 2 ? "Sound/Bgm:battle-final"
            : match.CurPhase >= RoundPhase.BattleStart ? "Sound/Bgm:battle-fight"
            : "Sound/Bgm:battle-prepare";
        if (piece != _playing)
            AudioManager.Instance.SetBgmFadeInOut(_playing = piece, FadeSeconds);
    }

    public void PlayResult(bool isGood) => AudioManager.Instance.SetTmpBgm(isGood ? "Sound/Bgm:result-win" : "Sound/Bgm:result-loss");

    public void Stop() => AudioManager.Instance.SetBgm("");
}
