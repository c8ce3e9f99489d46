namespace Vexmoor.Client;

/// <summary>
/// The music of a match: one piece for preparing, and one for fighting that depends on the round. The last two camps hear the late
/// rounds' piece throughout. The tutorial has its own.
/// </summary>
internal sealed class MatchMusic
{
    private const string Prepare = "Sound/Bgm:bgm_battle_embattle";
    private const string EarlyFight = "Sound/Bgm:bgm_battle_1";
    private const string LateFight = "Sound/Bgm:bgm_battle_4";
    private const string Tutorial = "Sound/Bgm:tutorial";
    private const int LastEarlyRound = 8;
    private const int FirstLateRound = 27;
    private const float FadeUnderRoundStart = 0.35f;

    private static readonly string[] MiddleFights = ["Sound/Bgm:bgm_battle_2", "Sound/Bgm:bgm_battle_3"];

    private string? _playing;
    private int _drawnRound;
    private int _drawnPiece;

    /// <summary>Reads the pieces while the match loads: at the change of a phase that would cost a frame.</summary>
    public static void Warmup()
    {
        string[] pieces = GuideManager.IsGuide ? [Tutorial] : [Prepare, EarlyFight, .. MiddleFights, LateFight];
        foreach (string piece in pieces)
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

        string piece = PieceFor(match);
        if (piece == _playing)
        {
            return;
        }

        AudioManager audio = AudioManager.Instance;
        if (_playing == Prepare && match.CurPhase == RoundPhase.BattleStart)
        {
            float accent = audio.GetAudioClip(UIBattleInfoPanel.FightSound)?.Rules.Accent ?? 0;
            audio.ChangeBgm(piece, fadeOut: FadeUnderRoundStart, delay: accent, fadeIn: 0);
        }
        else
        {
            audio.ChangeBgm(piece);
        }

        _playing = piece;
    }

    /// <summary>The music dies away under that of the hall.</summary>
    public void Stop() => AudioManager.Instance.SetBgm("");

    public void FadeOut(float fadeSeconds)
    {
        if (_playing != null)
        {
            AudioManager.Instance.SetBgmFadeOut(fadeSeconds);
        }

        _playing = null;
    }

    private static bool IsFinal(BattleContext match)
    {
        int camps = 0;
        foreach (BattleTeam team in match.PlayerMgr.TeamList)
        {
            camps += team.IsFinish ? 0 : 1;
        }

        return camps <= 2 && match.PlayerMgr.TeamList.Count > 2;
    }

    private string PieceFor(BattleContext match)
    {
        if (match.CurRound != _drawnRound)
        {
            _drawnRound = match.CurRound;
            _drawnPiece = EngineRandom.Range(0, MiddleFights.Length);
        }

        return match switch
        {
            _ when GuideManager.IsGuide => Tutorial,
            _ when IsFinal(match) => LateFight,
            { CurPhase: < RoundPhase.BattleStart } => Prepare,
            { CurRound: <= LastEarlyRound } => EarlyFight,
            { CurRound: >= FirstLateRound } => LateFight,
            _ => MiddleFights[_drawnPiece],
        };
    }
}
