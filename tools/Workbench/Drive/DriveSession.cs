namespace Vexmoor.Workbench;

/// <summary>
/// What a script runs in: an empty player's folder, the application with its services, a driver, and maybe a fresh server.
/// </summary>
public sealed class DriveSession : IDisposable
{
    private readonly Stack<IDisposable> _parts = [];

    /// <param name="joined">The server to go to, for a session without one of its own.</param>
    public DriveSession(DisplayMode mode, (int Width, int Height) size, bool hasServer, Invitation? joined = null)
    {
        try
        {
            EngineRandom.Seed(7);
            Errors = Keep(new LoggedErrors());
            Keep(new MissingNames());
            Keep(new ScratchHome());
            AppUtil.Host = null;
            Keep(Application.Start(new ApplicationOptions(mode, size.Width, size.Height)));
            Driver = Keep(new Driver());
            Game = hasServer ? Keep(new LiveGame(Driver, new TestServerOptions { IsRepeatable = true })) : null;
            joined?.WriteTo(Folders.Persistent);
            GameServices.Start();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public LoggedErrors Errors { get; }

    public Driver Driver { get; }

    public LiveGame? Game { get; }

    public void Dispose()
    {
        GameServices.Stop();
        while (_parts.TryPop(out IDisposable? part))
        {
            part.Dispose();
        }
    }

    private T Keep<T>(T part)
        where T : IDisposable
    {
        _parts.Push(part);
        return part;
    }
}
