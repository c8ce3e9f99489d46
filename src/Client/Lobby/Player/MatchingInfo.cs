namespace Vexmoor.Client;

/// <summary>The search for a match, as the hall shows it.</summary>
public sealed class MatchingInfo
{
    private const double RestSeconds = 0.5;

    private string _captain = "";
    private double _changeTime = double.NegativeInfinity;

    /// <summary>With whether it runs, its start time and the expected seconds.</summary>
    public event Action<bool, float, int>? matchAction;

    public event Action<bool>? MatchStateChangeDlg;

    public bool IsMatching { get; private set; }

    /// <summary>Real seconds since the game's start.</summary>
    public float StartTime { get; private set; }

    public int ExpectSec { get; private set; }

    /// <summary>For how many seconds it has run.</summary>
    public float LastTime => (float)Time.Real - StartTime;

    /// <summary>
    /// The buttons that start and stop a search lie in one place, so the second press of a double click would undo the first.
    /// </summary>
    public bool HasJustChanged => Time.Real - _changeTime < RestSeconds;

    /// <summary>Only who started the search may end it.</summary>
    public bool CanCancel => SelfPlayerInfo.Instance.UserId == _captain;

    public void StartMatching(int expectSec, string captain)
    {
        if (IsMatching)
        {
            return;
        }

        PlayOneOf(GlobalConfig.Instance.MatchingBgm);
        IsMatching = true;
        _changeTime = Time.Real;
        StartTime = (float)Time.Real;
        ExpectSec = expectSec;
        _captain = captain;
        matchAction?.Invoke(true, StartTime, expectSec);
        Guarded.Call(MatchStateChangeDlg, true);
    }

    public void StopMatching()
    {
        if (!IsMatching)
        {
            return;
        }

        PlayOneOf(GlobalConfig.Instance.HallBgm);
        IsMatching = false;
        _changeTime = Time.Real;
        matchAction?.Invoke(false, 0, 0);
        Guarded.Call(MatchStateChangeDlg, false);
    }

    private static void PlayOneOf(List<string> tracks)
    {
        if (tracks.Count > 0)
        {
            AudioManager.Instance.ChangeBgm(tracks[EngineRandom.Range(0, tracks.Count)]);
        }
    }
}
