/*
 * Slides an object along local X or Y between its own place and a point `offset` units away. Play
 * puts a fresh component on the object and fills in its fields, which must be set before the base
 * class's OnStart calls CreateTween. The object's place at that moment counts as home.
 */
namespace Vexmoor.Client;

/// <summary>The first four come from that side to the object's place; the others leave it towards that side.</summary>
public enum MoveType
{
    None,
    Left,
    Right,
    Up,
    Down,
    ToUp,
    ToDown,
    TOLeft,
    ToRight,
}

/// <summary>Slides its object along one axis.</summary>
public sealed class UITweenMove : UITweenBase
{
    public MoveType moveType;

    /// <summary>The distance, in local units.</summary>
    public float offset;

    public static UITweenMove Play(
        SceneObject go, float offset, float duration, float delay, LoopKind loopType, MoveType moveType,
        bool playOnce = true, bool isPush = false, AnimationCurve? curve = null, Action? action = null)
    {
        UITweenMove move = Replace<UITweenMove>(go, duration, delay, loopType, playOnce, isPush, curve, action);
        move.offset = offset;
        move.moveType = moveType;
        return move;
    }

    protected override Tween? CreateTween()
    {
        // Without a tween the base class has nothing to run, so `action` is not called either.
        if (moveType == MoveType.None)
        {
            return null;
        }

        int axis = moveType is MoveType.Left or MoveType.Right or MoveType.TOLeft or MoveType.ToRight ? 0 : 1;
        float home = Transform.LocalPosition[axis];
        // With home 100 and offset 30, Left runs from 70 to 100, and TOLeft from 100 to 70.
        float away = moveType is MoveType.Left or MoveType.Down or MoveType.ToDown or MoveType.TOLeft ? home - offset : home + offset;
        // This compares declaration order: the members that come in must stay before ToUp in the
        // enum.
        bool comesIn = moveType <= MoveType.Down;
        return Tween.To(this, () => Transform.LocalPosition[axis], MoveTo, comesIn ? home : away, duration).From(comesIn ? away : home);

        void MoveTo(float value) => Transform.LocalPosition = Transform.LocalPosition.WithElement(axis, value);
    }
}
