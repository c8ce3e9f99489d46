/*
 * Checks which force controllers affect a sleeping body. An awake and a sleeping body go through
 * one step of each controller, and their velocities and forces are then compared.
 */
using Vexmoor.Core.RizIde;

namespace Vexmoor.Core.Tests;

public class ForceTests
{
    [Theory]
    [InlineData(2, false, 3)]
    [InlineData(2, true, 1.5)]
    [InlineData(0.01, false, 0)]
    public void OnlyGravityActsOnASleepingBody(double distance, bool invSqr, double pull)
    {
        // The masses are 2 and 3 and the strength of gravity is 1, so at distance 2 the pull is
        // 2*3/2 = 3, or 2*3/4 = 1.5 with the inverse square. At 0.01 the bodies are too close and
        // no pull is applied.
        RizIde.Body awake = new(Vector2d.Zero, Plane.Fix(2)), asleep = new(Plane.At(distance, 0), Plane.Fix(3));
        asleep.PutToSleep();
        RizIde.Controller[] controllers =
        [
            new RizIde.ConstantAccelController(new(Plane.At(0, 4))),
            new RizIde.ConstantForceController(new(Plane.At(0, 7))),
            new RizIde.GravityController(new(FixedMath.One, invSqr)),
        ];
        foreach (Controller controller in controllers)
        {
            controller.Bodies.AddRange(awake, asleep);
            controller.Step(new(FixedMath.Half));
        }

        // An acceleration of 4 over half a second gives the speed 2, while forces are only summed
        // up. The sleeping body gets nothing but the pull, and that wakes it.
        Assert.Equal((Plane.At(0, 2), Plane.At(pull, 7)), (awake.GetLinearVelocity(), awake.Force));
        Assert.Equal((Vector2d.Zero, Plane.At(-pull, 0), pull == 0), (asleep.GetLinearVelocity(), asleep.Force, asleep.IsSleeping()));
    }
}
