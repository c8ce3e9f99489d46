/*
 * StartTrace puts the component on a living flier, InitTrace records the flight and sets the
 * timer, LateUpdate moves the flier, and DoDestroy ends it. The timer alone ends the flight, not
 * arrival at the target.
 */
namespace Vexmoor.Client;

/// <summary>Flies an object to a node or a place in a given time, then gives it back to its pool.</summary>
public sealed class TraceDestroyObject : Component, ILateUpdate
{
    private Transform? _target;
    private Vector3 _startPos;
    private Vector3 _targetPos;
    private float _totalTime;
    private float _curTime;

    public static TraceDestroyObject? StartTrace(SceneObject? flier, Transform targetNode, float time) =>
        flier.IfAlive()?.GetOrAddComponent<TraceDestroyObject>().InitTrace(targetNode, time);

    public static TraceDestroyObject? StartTrace(SceneObject? flier, Vector3 targetPosition, float time) =>
        flier.IfAlive()?.GetOrAddComponent<TraceDestroyObject>().InitTrace(targetPosition, time);

    public TraceDestroyObject InitTrace(Transform targetNode, float time)
    {
        // The other overload clears _target, so the node is set only after it returns.
        InitTrace(targetNode.Position, time)._target = targetNode;
        return this;
    }

    public TraceDestroyObject InitTrace(Vector3 targetPosition, float time)
    {
        _target = null;
        _startPos = Transform.Position;
        _targetPos = targetPosition;
        _totalTime = time;
        _curTime = 0;
        // A flight begun anew on the same object would otherwise be cut short by the earlier
        // timer.
        CancelInvoke();
        Invoke(DoDestroy, time);
        return this;
    }

    public void LateUpdate()
    {
        _curTime += Time.Delta;
        // Once the node is gone, the flight goes on to its last known position.
        _targetPos = _target.IfAlive()?.Position ?? _targetPos;
        var goal = Vector3.Lerp(_startPos, _targetPos, Mathf.Clamp01(_curTime / _totalTime));
        // Only half the gap to the goal is closed each frame, so the flier trails it: from 0 with
        // the goal at 4 it moves to 2.
        Vector3 step = (goal - Transform.Position) / 2;
        Transform.Position += step;
        if (step.Normalized != Vector3.Zero)
        {
            Transform.Rotation = Quaternion.LookRotation(step);
        }
    }

    public void DoDestroy()
    {
        // The component goes first, so that the pooled object does not keep it.
        DestroyNow();
        GameObjectPoolMgr.Recycle(SceneObject);
    }
}
