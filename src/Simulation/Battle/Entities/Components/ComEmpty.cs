namespace Vexmoor.Simulation;

/// <summary>Holds a place in a component list.</summary>
public sealed class ComEmpty : ComBase
{
    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
    }
}
