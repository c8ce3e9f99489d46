namespace Vexmoor.Client;

/// <summary>Slides its panel between a hidden and a shown place.</summary>
[NeedsRect]
public sealed class TabMoveAnim : Component
{
    /// <summary>A neighbour that marks the hidden place.</summary>
    public RectTransform? OriginPoint;

    public RectTransform? TargetPoint;

    /// <summary>The share of the way over the share of the time.</summary>
    public AnimationCurve AnimCurve = AnimationCurve.Linear(0, 0, 1, 1);

    /// <summary>The seconds that a slide takes.</summary>
    public float MoveSpeed;

    /// <summary>Off: it slides up or down.</summary>
    public bool MoveXAxis = true;

    /// <summary>Whether it slides in by itself at the start.</summary>
    public bool TagAuto = true;

    public void Init() => Show(true);

    /// <summary>Jumps to one end and slides to the other.</summary>
    public void Show(bool bShow)
    {
        if (OriginPoint == null || TargetPoint == null)
        {
            return;
        }

        Vector3 end = (bShow ? TargetPoint : OriginPoint).LocalPosition;
        Tween.KillAll(Transform);
        Transform.LocalPosition = (bShow ? OriginPoint : TargetPoint).LocalPosition;
        (MoveXAxis ? Transform.TweenLocalX(end.X, MoveSpeed) : Transform.TweenLocalY(end.Y, MoveSpeed)).SetEase(AnimCurve);
    }

    protected override void OnStart()
    {
        if (TagAuto)
        {
            Init();
        }
    }
}
