namespace Vexmoor.Client;

/// <summary>Walks its figure round its parent's origin.</summary>
public sealed class CityStroller : Component, IUpdate
{
    private const string WalkState = "run";

    public float Radius = 4.5f;

    /// <summary>Where it is on its round, in degrees.</summary>
    public float Angle;

    /// <summary>Units a second; the sign is the direction.</summary>
    public float Speed = 0.6f;

    /// <summary>The speed of the clip that fits <see cref="Speed"/>.</summary>
    public float Pace = 0.55f;

    public void Update()
    {
        Angle = (Angle + float.RadiansToDegrees(Speed * Time.Delta / Radius)) % 360;
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(Angle));
        Transform.LocalPosition = new Vector3(Radius * sin, Transform.LocalPosition.Y, Radius * cos);

        // Figures look to -z.
        Transform.LocalRotation = Quaternion.Euler(0, Angle - MathF.CopySign(90, Speed), 0);
    }

    protected override void OnEnable()
    {
        if (GetComponent<Animator>() is { } animator)
        {
            animator.SetBool(WalkState, true);
            animator.Play(WalkState, Angle / 360);
            animator.Speed = Pace;
        }
    }
}
