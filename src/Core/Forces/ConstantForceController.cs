/*
 * Applies F on every Step at the centre of each awake body, so it adds no torque. Without the
 * sleep check, ApplyForce would wake the sleepers.
 */
namespace Vexmoor.Core.RizIde;

public readonly record struct ConstantForceControllerDef(Vector2d F);

/// <summary>Pushes the bodies that are awake at their centre.</summary>
public sealed class ConstantForceController(ConstantForceControllerDef def) : Controller
{
    public Vector2d F { get; set; } = def.F;

    public override void Step(TimeStep step)
    {
        foreach (Body body in Bodies)
        {
            if (!body.IsSleeping())
            {
                body.ApplyForce(F, body.GetWorldCenter());
            }
        }
    }
}
