/*
 * Each method hands Tween.To a getter and setter over one transform property; TweenPosition moves
 * Position, while the X and Y tweens move LocalPosition.
 */
namespace Vexmoor.Engine;

/// <summary>The common tweens of a transform, which is their target.</summary>
public static class TransformTweens
{
    public static Tween<Vector3> TweenPosition(this Transform own, Vector3 end, float seconds) =>
        Tween.To(own, () => own.Position, value => own.Position = value, end, seconds);

    /// <summary>
    /// The setter reads LocalPosition afresh and replaces only X, so this can run together with
    /// TweenLocalY on one transform.
    /// </summary>
    public static Tween<float> TweenLocalX(this Transform own, float end, float seconds) =>
        Tween.To(own, () => own.LocalPosition.X, x => own.LocalPosition = own.LocalPosition with { X = x }, end, seconds);

    public static Tween<float> TweenLocalY(this Transform own, float end, float seconds) =>
        Tween.To(own, () => own.LocalPosition.Y, y => own.LocalPosition = own.LocalPosition with { Y = y }, end, seconds);

    public static Tween<Vector3> TweenScale(this Transform own, Vector3 end, float seconds) =>
        Tween.To(own, () => own.LocalScale, value => own.LocalScale = value, end, seconds);
}
