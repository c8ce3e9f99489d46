/*
 * Requires distinct colours, so adding a category means giving it an unused one.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class FunctionClipDescTests
{
    [Fact]
    public void EveryCategoryHasAColourOfItsOwn() =>
        Assert.Distinct(Enum.GetValues<FunctionClipColor>().Select(category => new FunctionClipDescAttribute(category).Color));
}
