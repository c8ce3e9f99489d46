namespace Vexmoor.Server;

/// <summary>The one thread on which the server runs. Other threads hand it their work.</summary>
public sealed class ServerLoop : IDisposable
{
    private const int UpdateMs = 20;

    // Under its own lock. Waiting for that costs nothing, while a ready-made collection spins before each wait, a hundred times a second.
    private readonly Queue<Action> _work = [];
    private readonly Thread _thread;
    private bool _isEnding;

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
        lock (_work)
        {
            ObjectDisposedException.ThrowIf(_isEnding, this);
            _work.Enqueue(Run);
            Monitor.Pulse(_work);
        }

        return done.Task;

        void Run()
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        }
    }

    /// <summary>Finishes the work that waits.</summary>
    public void Dispose()
    {
        lock (_work)
        {
            _isEnding = true;
            Monitor.Pulse(_work);
        }

        _thread.Join();
    }

    private void Turn(Action update)
    {
        long nextUpdate = 0;
        while (true)
        {
            if (Environment.TickCount64 >= nextUpdate)
            {
                nextUpdate = Environment.TickCount64 + UpdateMs;
                Guarded.Call(update);
            }

            Action? work;
            lock (_work)
            {
                if (_work.Count == 0 && !_isEnding)
                {
                    Monitor.Wait(_work, (int)Math.Max(0, nextUpdate - Environment.TickCount64));
                }

                if (!_work.TryDequeue(out work) && _isEnding)
                {
                    return;
                }
            }

            work?.Invoke();
        }
    }
}
