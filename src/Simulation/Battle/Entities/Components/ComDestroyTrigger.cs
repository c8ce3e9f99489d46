namespace Vexmoor.Simulation;

/// <summary>Runs functions while the entity is taken apart; the components listed after it are gone by then.</summary>
[ResMeta(typeof(ResDestroyTrigger))]
public sealed class ComDestroyTrigger : ComBase
{
    private FunctionRes[] _functions;

    public override void Warmup(object resMeta, uint skinId) => Warmupper.WarmupFunction((resMeta as ResDestroyTrigger)?.Functions, skinId);

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo) =>
        _functions = (resMeta as ResDestroyTrigger)?.Functions;

    protected override void OnUninitialize() => Function.ExecFunction(_functions, BattleArea, Entity, Entity);
}

public sealed class ResDestroyTrigger
{
    /// <summary>What runs, on the entity itself.</summary>
    public FunctionRes[] Functions;
}
