namespace Vexmoor.Engine;

/// <summary>The player of the splash video. There is no decoder: every video fails to prepare, and its caller goes on without it.</summary>
public sealed class VideoPlayer : Component
{
    public string Path = "";

    /// <summary>Raised with the reason, never inside the call that led to it.</summary>
    public event Action<string>? Failed;

    /// <summary>The answer comes in the next frame, unless the player is destroyed first.</summary>
    public void Prepare() => FrameLoop.Post(Fail);

    private void Fail()
    {
        if (IsAlive)
        {
            Failed?.Invoke($"The video '{Path}' cannot be played: there is no video decoder.");
        }
    }
}
