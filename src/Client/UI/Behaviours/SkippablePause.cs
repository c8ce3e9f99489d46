namespace Vexmoor.Client;

/// <summary>Pauses of a routine that the player can end with a tap.</summary>
public sealed class SkippablePause
{
    private bool _isSkipped;

    /// <summary>Ends the present pause, not one that is still to come.</summary>
    public void Skip() => _isSkipped = true;

    public IWaitable Seconds(float seconds)
    {
        _isSkipped = false;
        double end = Time.Now + seconds;
        return Wait.Until(() => _isSkipped || Time.Now >= end);
    }
}
