using System.Collections;

namespace Vexmoor.Client.Guide;

/// <summary>One condition that a node waits for.</summary>
public interface IGuideCheck
{
    event Action<IGuideCheck>? OverCallback;

    IEnumerator Check();
}

public class BaseCheck : IGuideCheck
{
    private bool _isRun;

    public event Action<IGuideCheck>? OverCallback;

    protected bool IsFinish { get; set; }

    /// <summary>Started while an earlier run still waits, it joins that run and installs nothing.</summary>
    public IEnumerator Check()
    {
        while (true)
        {
            if (!_isRun)
            {
                _isRun = true;
                IsFinish = false;
                yield return OnInstall();
            }

            if (IsFinish)
            {
                _isRun = false;
                OverCallback?.Invoke(this);
                yield return null;
                yield break;
            }

            yield return null;
        }
    }

    /// <summary>Waits for the condition, and then sets <see cref="IsFinish"/>.</summary>
    protected virtual IEnumerator OnInstall()
    {
        yield return null;
    }
}

/// <summary>Over at the first event after its start.</summary>
public abstract class EventCheck : BaseCheck
{
    protected bool IsTrigger { get; set; }

    protected virtual float Delay => 0;

    protected virtual bool HasHappened => IsTrigger;

    /// <returns>What unsubscribes again.</returns>
    protected abstract Action Subscribe();

    protected void Trigger() => IsTrigger = true;

    protected override IEnumerator OnInstall()
    {
        IsTrigger = false;
        Action unsubscribe = Subscribe();
        try
        {
            yield return Wait.Until(() => HasHappened);
            if (Delay > 0)
            {
                yield return Wait.Seconds(Delay);
            }
        }
        finally
        {
            unsubscribe();
        }

        IsFinish = true;
    }
}

/// <summary>Over in the first frame in which its condition holds.</summary>
public abstract class PollCheck : BaseCheck
{
    protected abstract bool Holds();

    protected override IEnumerator OnInstall()
    {
        yield return Wait.Until(Holds);
        IsFinish = true;
    }
}
