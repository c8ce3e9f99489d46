namespace Vexmoor.Client;

/// <summary>Shows in the text on its object how long it is until a moment of the server's clock.</summary>
public sealed class Countdown : Component, IUpdate
{
    /// <summary>A text around the time, such as "Ends in {0}"; empty for the time alone.</summary>
    [Names("text key")]
    public string RunningKey = "";

    /// <summary>Shown when the time is up; empty leaves "00:00".</summary>
    [Names("text key")]
    public string EndedKey = "";

    private long? _endsAt;
    private long _secondsShown;
    private string _language = "";

    /// <summary>Seconds since 1970. None stops the countdown and leaves the text to its owner.</summary>
    [Runtime]
    public long? EndsAt
    {
        get => _endsAt;
        set
        {
            _endsAt = value;
            if (value != null)
            {
                Show();
            }
        }
    }

    public long SecondsLeft => Math.Max(0, (_endsAt ?? 0) - Util.GetSvrUtcTime());

    public void Update()
    {
        if (_endsAt != null && (SecondsLeft != _secondsShown || _language != Localization.Instance.CurrentLanguage))
        {
            Show();
        }
    }

    private void Show()
    {
        Text label = GetComponent<Text>()!;
        _secondsShown = SecondsLeft;
        _language = Localization.Instance.CurrentLanguage;
        if (_secondsShown == 0 && EndedKey != "")
        {
            label.Key = EndedKey;
        }
        else if (RunningKey != "")
        {
            label.SetKey(RunningKey, NumberText.TimeLeft(_secondsShown));
        }
        else
        {
            label.Value = NumberText.TimeLeft(_secondsShown);
        }
    }
}
