namespace Vexmoor.Client;

/// <summary>Wanders in the x-y plane around its parent's origin, pulled back the more the farther it strays.</summary>
public sealed class RandomMove : Component, IUpdate
{
    private const float Pull = 0.3f;

    public float Speed = 1;

    /// <summary>It gets no farther than this divided by 0.3.</summary>
    public float Radius = 10;

    /// <summary>The seconds between choices of the side to turn to.</summary>
    public float TurnRefreshMin = 0.3f;

    public float TurnRefreshMax = 2;

    /// <summary>The fastest turn, in radians a second.</summary>
    public float RotSpeed = 3;

    /// <summary>It is mirrored in place of turned.</summary>
    public bool FlipMode;

    private float _angle;
    private float _untilChoice;
    private bool _turnsLeft;

    public void Update()
    {
        if ((_untilChoice -= Time.Delta) < 0)
        {
            (_untilChoice, _turnsLeft) = (EngineRandom.Range(TurnRefreshMin, TurnRefreshMax), EngineRandom.Value >= 0.5f);
        }

        _angle = Mathf.Repeat(_angle + EngineRandom.Range(0, RotSpeed) * Time.Delta * (_turnsLeft ? -1 : 1), MathF.Tau);
        var heading = new Vector3(MathF.Cos(_angle), MathF.Sin(_angle), 0);
        if (Radius > 0)
        {
            Transform.LocalPosition += (heading - Transform.LocalPosition * (Pull / Radius)) * Speed * Time.Delta;
        }

        if (FlipMode)
        {
            Transform.LocalScale = Transform.LocalScale with { X = MathF.Abs(Transform.LocalScale.X) * (heading.X > 0 ? 1 : -1) };
        }
        else
        {
            Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, _angle);
        }
    }

    protected override void OnCreate() => _angle = EngineRandom.Range(0, MathF.Tau);
}
