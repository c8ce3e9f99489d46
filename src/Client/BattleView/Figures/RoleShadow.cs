namespace Vexmoor.Client;

/// <summary>Keeps a shadow on the ground below its target, the smaller the higher that is.</summary>
public sealed class RoleShadow : Component, ILateUpdate
{
    public Transform? Target;
    public Vector3 PosOffset = new(0, 0.1f, 0);
    public float MinScale = 0.5f;
    public float MaxHeight = 2;
    public float InitScale = 1;

    public void LateUpdate()
    {
        if (Target is not { IsAlive: true, Position: var place })
        {
            return;
        }

        Transform.Position = place with { Y = PosOffset.Y };
        Transform.LocalScale = new Vector3(Mathf.Lerp(InitScale, MinScale, Mathf.InverseLerp(0, MaxHeight, place.Y)));
    }
}
