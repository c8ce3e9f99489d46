/*
 * Adds A times Dt to the velocity of each awake body on every Step. Sleeping bodies are skipped
 * and stay asleep, as setting a velocity does not wake a body.
 */
namespace Vexmoor.Core.RizIde;

public readonly record struct ConstantAccelControllerDef(Vector2d A);

/// <summary>Accelerates the bodies that are awake, whatever their mass.</summary>
public sealed class ConstantAccelController(ConstantAccelControllerDef def) : Controller
{
    public Vector2d A { get; set; } = def.A;

    public override void Step(TimeStep step)
    {
        foreach (Body body in Bodies)
        {
            if (!body.IsSleeping())
            {
                body.SetLinearVelocity(body.GetLinearVelocity() + A.FixMul(step.Dt));
            }
        }
    }
}
