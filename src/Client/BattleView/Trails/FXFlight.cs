namespace Vexmoor.Client;

/// <summary>Stands between two places, in a bow. An animation moves it by driving <see cref="Progress"/>.</summary>
public sealed class FXFlight : Component, ILateUpdate
{
    public Transform? From;
    public Transform? To;

    /// <summary>The height of the bow as a share of the way.</summary>
    public float Arch = 0.2f;

    public float Progress;

    public void LateUpdate()
    {
        if (From == null || To == null)
        {
            return;
        }

        float height = Arch * Vector3.Distance(From.Position, To.Position) * 4 * Progress * (1 - Progress);
        Transform.Position = Vector3.Lerp(From.Position, To.Position, Progress) + Vector3.UnitY * height;
    }
}
