namespace Vexmoor.Client;

public delegate void UpdateBonesDelegate(SkeletonRenderer renderer);

/// <summary>A skeleton that moves, and the moments at which others may move its bones further.</summary>
public interface ISkeletonAnimation : ILateUpdate
{
    /// <summary>The animation has posed the bones.</summary>
    event UpdateBonesDelegate? UpdateLocal;

    /// <summary>The last moment before their places are worked out.</summary>
    event UpdateBonesDelegate? UpdateWorld;

    /// <summary>The end of every update, also when nothing plays.</summary>
    event UpdateBonesDelegate? UpdateComplete;

    Skeleton? Skeleton { get; }
}

/// <summary>A skeleton that plays animations. While none plays, its mesh is not rebuilt.</summary>
public sealed class SkeletonAnimation : SkeletonRenderer, ISkeletonAnimation, IUpdate
{
    /// <summary>What it plays after each reset. To change it while it runs, set <see cref="AnimationName"/>.</summary>
    public string? animation;

    public bool loop;
    public float timeScale = 1;

    public event Action? OnStateReset;

    public event UpdateBonesDelegate? UpdateLocal;

    public event UpdateBonesDelegate? UpdateWorld;

    public event UpdateBonesDelegate? UpdateComplete;

    public AnimationState? state { get; private set; }

    public Skeleton? Skeleton => skeleton;

    /// <summary>What plays on track 0.</summary>
    [Runtime]
    public string? AnimationName
    {
        get => StateOrWarn("access")?.GetCurrent(0)?.Animation.Name;
        set
        {
            if (value == animation)
            {
                return;
            }

            animation = value;
            if (string.IsNullOrEmpty(value))
            {
                StateOrWarn("to change")?.ClearTrack(0);
            }
            else
            {
                StateOrWarn("to change")?.SetAnimation(0, value, loop);
            }
        }
    }

    public override void Reset()
    {
        state = null;
        base.Reset();
        if (!valid)
        {
            return;
        }

        state = new AnimationState(skeletonDataAsset!.GetAnimationStateData());
        OnStateReset?.Invoke();
        if (string.IsNullOrEmpty(animation))
        {
            return;
        }

        state.SetAnimation(0, animation, loop);
        Update(0);
    }

    public void Update()
    {
        if (!SkipsFrame)
        {
            Update(Time.Delta * (RunsAtHalfRate ? 2 : 1));
        }
    }

    public void Update(float deltaTime)
    {
        if (skeleton == null || state == null)
        {
            return;
        }

        if (state.Update(deltaTime * timeScale))
        {
            StateDirty = true;
            state.Apply(skeleton);
            UpdateLocal?.Invoke(this);
            UpdateWorld?.Invoke(this);
            skeleton.UpdateWorldTransform();
        }
        UpdateComplete?.Invoke(this);
    }

    private AnimationState? StateOrWarn(string attempt)
    {
        if (!valid)
        {
            Log.Warning(
                $"You tried {attempt} AnimationName but the SkeletonAnimation was not valid. Try checking your Skeleton Data for errors.");
        }

        return state;
    }
}
