namespace Vexmoor.Client;

/// <summary>The music of a match: one piece for preparing, one for fighting, and one for the last two camps. The tutorial has its own.</summary>
internal sealed class MatchMusic
{
    private const string Prepare = "Sound/Bgm:battle-prepare", Fight = "Sound/Bgm:battle-fight", Final = "Sound/Bgm:battle-final";
    private const string Tutorial = "Sound/Bgm:tutorial";
    private const float FadeUnderRoundStart = 0.35f;

    private string? _playing;

    /// <summary>Reads the pieces while the match loads: at the change of a phase that would cost a frame.</summary>
    public static void Warmup()
    {
        foreach (string piece in (ReadOnlySpan<string>)(GuideManager.IsGuide ? [Tutorial] : [Prepare, Fight, Final]))
        {
            AudioManager.Instance.GetAudioClip(piece);
        }

        Warmupper.WarmupAudio(UIBattleInfoPanel.FightSound);
    }

    public void Follow(BattleContext match)
    {
        if (match is not { Started: true, Finished: false })
        {
            return;
        }

        int camps = 0;
        foreach (BattleTeam team in match.PlayerMgr.TeamList)
        {
            camps += team.IsFinish ? 0 : 1;
        }

        string piece = GuideManager.IsGuide ? Tutorial
            : camps <= 2 && match.PlayerMgr.TeamList.Count > 2 ? Final
            : match.CurPhase >= RoundPhase.BattleStart ? Fight
            : Prepare;
        if (piece == _playing)
        {
            return;
        }

        AudioManager audio = AudioManager.Instance;
        if ((_playing, piece) == (Prepare, Fight))
        {
            audio.ChangeBgm(Fight, fadeOut: FadeUnderRoundStart,
                delay: audio.GetAudioClip(UIBattleInfoPanel.FightSound)?.Rules.Accent ?? 0, fadeIn: 0);
        }
        else
        {
            audio.ChangeBgm(piece);
        }

        _playing = piece;
    }

    public void Stop() => AudioManager.Instance.SetBgm("");

    public void FadeOut(float fadeSeconds)
    {
        if (_playing != null)
        {
            AudioManager.Instance.SetBgmFadeOut(fadeSeconds);
        }

        _playing = null;
    }
}
