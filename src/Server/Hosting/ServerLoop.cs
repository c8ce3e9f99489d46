using System.Collections.Concurrent;

namespace Vexmoor.Server;

/// <summary>The one thread on which the server runs. Other threads hand it their work.</summary>
public sealed class ServerLoop : IDisposable
{
    private const int UpdateMs = 10;

    private readonly BlockingCollection<Action> _work = [];
    private readonly Thread _thread;

    public ServerLoop(Action update)
    {
        _thread = new Thread(() => Turn(update)) { Name = "Server loop", IsBackground = true };
        _thread.Start();
    }

    public Task Post(Action work) => Post(() =>
    {
        work();
        return true;
    });

    public Task<T> Post<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        _work.Add(() =>
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return done.Task;
    }

    /// <summary>Finishes the work that waits.</summary>
    public void Dispose()
    {
        _work.CompleteAdding();
        _thread.Join();
        _work.Dispose();
    }

    private void Turn(Action update)
    {
        long nextUpdate = 0;
        while (!_work.IsCompleted)
        {
            if (Environment.TickCount64 >= nextUpdate)
            {
                nextUpdate = Environment.TickCount64 + UpdateMs;
                Guarded.Call(update);
            }

            if (_work.TryTake(out Action? work, (int)Math.Max(0, nextUpdate - Environment.TickCount64)))
            {
                work();
            }
        }
    }
}
