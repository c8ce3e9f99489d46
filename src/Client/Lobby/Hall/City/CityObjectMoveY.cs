/*
 * Keeps a set of objects looping between two heights. Appear switches them on one by one, and
 * Update sends each active object that rests at the start height on a pass. When the pass ends the
 * object is put back at the start, where a later Update finds it again. With AutomatedShow off no
 * new pass begins, while those under way run to their end.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Lets objects rise or sink from one marker to another, again and again, each beginning a little after the last.</summary>
public sealed class CityObjectMoveY : Component, IUpdate
{
    /// <summary>Seconds of one pass.</summary>
    public float Duration = 1;

    /// <summary>Seconds between the first appearances of two objects.</summary>
    public float IntervalTime = 0.33f;

    public Transform TransStarte = null!;
    public Transform TransEnd = null!;
    public SceneObject[] Gos = [];

    private readonly HashSet<SceneObject> _moving = [];
    private Routine? _appearing;

    public bool AutomatedShow
    {
        get;
        set
        {
            field = value;
            if (value && IsActiveAndEnabled)
            {
                StartRoutine(ref _appearing, Appear());
            }
        }
    } = true;

    public void Update()
    {
        foreach (SceneObject item in AutomatedShow ? Gos : [])
        {
            // The heights must be exactly equal, so an object placed elsewhere does not set out.
            // The set prevents a second pass while the tween has yet to move its object.
            if (item.ActiveSelf && item.Transform.LocalPosition.Y == TransStarte.LocalPosition.Y && _moving.Add(item))
            {
                Pass(item);
            }
        }
    }

    /// <summary>
    /// The property's initial value bypasses its setter, so assigning it again here starts the
    /// appearances.
    /// </summary>
    protected override void OnStart() => AutomatedShow = AutomatedShow;

    protected override void OnDestroy()
    {
        foreach (SceneObject item in Gos.Where(item => item.IsAlive))
        {
            Tween.KillAll(item);
            item.Transform.LocalScale = Vector3.Zero;
        }
    }

    private void Pass(SceneObject item) => item.Transform.TweenLocalY(TransEnd.LocalPosition.Y, Duration).OnComplete(() =>
    {
        item.Transform.LocalPosition = TransStarte.LocalPosition;
        _moving.Remove(item);
    });

    private IEnumerator Appear()
    {
        foreach (SceneObject item in Gos)
        {
            item.SetActive(true);
            yield return Wait.Seconds(IntervalTime);
        }
    }
}
