/*
 * Applies equal and opposite forces to each pair of attached bodies on every Step, in proportion
 * to G and both masses.
 */
namespace Vexmoor.Core.RizIde;

public readonly record struct GravityControllerDef(long G, bool InvSqr);

/// <summary>Lets every two bodies attract each other, which wakes them.</summary>
public sealed class GravityController(GravityControllerDef def) : Controller
{
    public long G { get; set; } = def.G;

    /// <summary>The pull falls with the square of the distance, not with the distance.</summary>
    public bool InvSqr { get; set; } = def.InvSqr;

    public override void Step(TimeStep step)
    {
        for (int i = 1; i < Bodies.Count; i++)
        {
            // Stopping below i visits each pair once and never pairs a body with itself.
            for (int j = 0; j < i; j++)
            {
                Attract(Bodies[i], Bodies[j]);
            }
        }
    }

    private void Attract(Body a, Body b)
    {
        Vector2d between = b.GetWorldCenter() - a.GetWorldCenter();
        long squared = between.SqrMagnitude();
        // Centres that coincide give no direction and would lead to a division by zero.
        if (squared < FixedMath.Epsilon)
        {
            return;
        }

        long pull = FixedMath.FixDiv(G, squared);
        if (InvSqr)
        {
            // The vector between the centres still carries the distance, hence the extra division:
            // at distance 2 the factor is 1/4 or 1/8, the pull 1/2 or 1/4.
            pull = FixedMath.FixDiv(pull, FixedMath.FixSqrt(squared));
        }

        Vector2d force = between.FixMul(FixedMath.FixMul(FixedMath.FixMul(pull, a.GetMass()), b.GetMass()));
        a.ApplyForce(force, a.GetWorldCenter());
        b.ApplyForce(-force, b.GetWorldCenter());
    }
}
