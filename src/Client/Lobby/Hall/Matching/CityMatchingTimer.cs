namespace Vexmoor.Client;

/// <summary>Takes the Play button's place during a search: the time that has passed, the time expected, and the way to stop.</summary>
public sealed class CityMatchingTimer : Component, IUpdate
{
    public Text TxtTime = null!;
    public Text TxtExpectTime = null!;

    private int _shownSeconds;
    private bool _isRunning;

    private static MatchingInfo Search => SelfPlayerInfo.Instance.MatchingInfo;

    public void Pause() => _isRunning = false;

    public void Cancel() => HallState.Instance.StopSearch();

    public void Update()
    {
        int seconds = (int)Math.Max(0, Time.Real - Search.StartTime);
        if (_isRunning && seconds != _shownSeconds)
        {
            _shownSeconds = seconds;
            TxtTime.Value = ClockText(seconds);
        }
    }

    // Without an expected time the server gives no clock at all.
    protected override void OnEnable()
    {
        _isRunning = Search.ExpectSec != 0;
        _shownSeconds = -1;
        TxtTime.Value = "";
        TxtExpectTime.Value = "";
        if (_isRunning)
        {
            TxtExpectTime.SetKey("Commen_MatchTitle", ClockText(Search.ExpectSec));
        }

        Update();
    }

    private static string ClockText(int seconds) => $"{seconds / 60:D2}:{seconds % 60:D2}";
}
