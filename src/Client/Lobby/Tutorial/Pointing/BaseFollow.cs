using System.Collections;

namespace Vexmoor.Client.Guide;

/// <summary>Keeps a pointer over a control or over something on the board.</summary>
public interface IGuideFollow
{
    void Start();

    void Cancel();

    SceneObject? GetFollowPoint();
}

public abstract class BaseFollow : IGuideFollow
{
    /// <summary>Over a control it takes the control's size too.</summary>
    public SceneObject? FollowObj;
    public Vector3 OffsetPos;

    private Routine? _followCoroutine;

    public static Vector3 PlaceOf(Transform target) => target is RectTransform rect
        ? rect.Middle with { Z = 0 }
        : UIBattleEffectRoot.FromScene(target.Position);

    public virtual void Start()
    {
        if (_followCoroutine == null && FollowObj != null)
        {
            _followCoroutine = GuideManager.Instance.StartRoutine(Track(FollowObj.Transform));
        }
    }

    /// <summary>It may be started again afterwards.</summary>
    public void Cancel()
    {
        if (_followCoroutine != null)
        {
            _followCoroutine.Stop();
            _followCoroutine = null;
            FollowOver();
        }
    }

    public SceneObject? GetFollowPoint() => FollowObj;

    /// <summary>Asked in every frame, so that the pointer moves on when its target is bought or moved.</summary>
    public abstract Transform? FindTarget();

    protected virtual void FollowOver()
    {
    }

    private IEnumerator Track(Transform pointer)
    {
        while (true)
        {
            if (FindTarget() is { } target)
            {
                pointer.Position = PlaceOf(target) + OffsetPos;
                if (target is RectTransform control && pointer is RectTransform frame)
                {
                    frame.Size = control.Rect.Size * control.WorldScale.X;
                }
            }

            yield return null;
        }
    }
}
