namespace Vexmoor.Engine;

/// <summary>A result that a worker prepares and the main thread completes; none when either failed.</summary>
public sealed class AsyncResult<T> : AsyncOperation
    where T : class
{
    private readonly Task<Func<T?>> _work;
    private T? _result;

    /// <param name="work">Runs on a worker and gives the step that the main thread then takes.</param>
    public AsyncResult(Func<Func<T?>> work) => _work = Task.Run(work);

    /// <summary>Reading it before the end finishes the work on the spot.</summary>
    public T? Result
    {
        get
        {
            Finish();
            return _result;
        }
    }

    protected override bool IsReady => _work.IsCompleted;

    protected override void Complete() => _result = _work.GetAwaiter().GetResult()();
}
