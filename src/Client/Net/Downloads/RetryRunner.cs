namespace Vexmoor.Client;

/// <summary>Starts a task again after each failure until its tries are used up, with a pause that grows to five seconds.</summary>
/// <param name="start">Begins a try; they count from 0.</param>
internal sealed class RetryRunner(Action<int> start, int maxTries = RetryRunner.Endless)
{
    public const int Endless = int.MaxValue;

    private const float PauseStep = 0.5f;
    private const float LongestPause = 5;

    private int _failures;

    public void Start() => start(_failures);

    /// <summary>False when that was the last try.</summary>
    public bool SetTaskError()
    {
        if (++_failures >= maxTries)
        {
            return false;
        }

        Scheduler.Instance.AddSingleTask(Start, Math.Min(_failures * PauseStep, LongestPause));
        return true;
    }
}
