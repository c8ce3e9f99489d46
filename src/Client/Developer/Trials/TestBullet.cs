namespace Vexmoor.Client;

/// <summary>Flies ahead, ever faster, and turns towards its target until it is there.</summary>
public sealed class TestBullet : Component, IUpdate
{
    private const float Reach = 0.5f;

    public SceneObject? Target;

    /// <summary>The share of the angle to its target that it turns in a second.</summary>
    public float Traceability;

    public float LaunchSpeed;
    public float Acceleration;

    /// <summary>The lowest and the highest speed.</summary>
    public Vector2 SpeedRange;

    private float _moveSpeed;

    public void Update()
    {
        if (Target.IfAlive()?.Transform.Position is not { } goal || Vector3.Distance(goal, Transform.Position) < Reach)
        {
            SceneObject.Destroy();
            return;
        }

        SetSpeed(_moveSpeed + Acceleration * Time.Delta);
        Transform.Position += Transform.Forward * _moveSpeed * Time.Delta;
        var towards = Quaternion.LookRotation(goal - Transform.Position);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, towards, Math.Min(1, Traceability * Time.Delta));
    }

    protected override void OnStart() => SetSpeed(LaunchSpeed);

    private void SetSpeed(float speed) => _moveSpeed = Math.Max(SpeedRange.X, Math.Min(speed, SpeedRange.Y));
}
