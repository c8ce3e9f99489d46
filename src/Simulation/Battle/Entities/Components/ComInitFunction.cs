namespace Vexmoor.Simulation;

/// <summary>Runs functions while the entity is set up; they see only the components listed before it.</summary>
[ResMeta(typeof(ResInitFunction))]
public sealed class ComInitFunction : ComBase
{
    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo) =>
        Function.ExecFunction((resMeta as ResInitFunction)?.Fns, BattleArea, Entity, Entity);
}

public sealed class ResInitFunction
{
    /// <summary>What runs, on the entity itself.</summary>
    public FunctionRes[] Fns = [];
}
