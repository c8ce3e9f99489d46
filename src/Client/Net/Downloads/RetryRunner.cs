namespace Vexmoor.Client;

/// <summary>Starts a download again after each failure, with a pause that grows to five seconds, until its tries are used up.</summary>
/// <param name="start">Begins a try; they count from 0.</param>
/// <param name="maxTries">Only those in a row that have brought nothing new.</param>
internal sealed class RetryRunner(Action<int> start, int maxTries, float pauseStep = 0.5f)
{
    private const float LongestPause = 5;

    private int _tries;
    private int _vainTries;
    private long _mostBytes;

    public void Start() => start(_tries);

    /// <summary>False when that was the last try.</summary>
    /// <param name="bytes">How much of the file there is by now.</param>
    public bool SetTaskError(long bytes)
    {
        _tries++;
        _vainTries = bytes > _mostBytes ? 0 : _vainTries + 1;
        _mostBytes = Math.Max(_mostBytes, bytes);
        if (_vainTries >= maxTries)
        {
            return false;
        }

        Scheduler.Instance.AddSingleTask(Start, Math.Min(_vainTries * pauseStep, LongestPause));
        return true;
    }
}
