namespace Vexmoor.Core.RizIde;

/// <summary>A rigid body, as far as forces act on it.</summary>
public sealed class Body(Vector2d worldCenter, long mass)
{
    private Vector2d _linearVelocity;
    private bool _isSleeping;

    /// <summary>The sum of the forces applied.</summary>
    public Vector2d Force { get; private set; }

    public long Torque { get; private set; }

    public Vector2d GetWorldCenter() => worldCenter;

    public long GetMass() => mass;

    public Vector2d GetLinearVelocity() => _linearVelocity;

    public void SetLinearVelocity(Vector2d velocity) => _linearVelocity = velocity;

    public bool IsSleeping() => _isSleeping;

    public void PutToSleep() => _isSleeping = true;

    /// <summary>Wakes the body.</summary>
    public void ApplyForce(Vector2d force, Vector2d point)
    {
        _isSleeping = false;
        Force += force;
        Torque += Vector2d.Cross(point - worldCenter, force);
    }
}
