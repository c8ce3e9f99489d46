namespace Vexmoor.Client;

/// <summary>An empty page for a special wheel. The shop shows every wheel on <see cref="UIHallEggCommon"/>.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallEggSpeclal")]
public sealed class UIHallEggSpeclal : UIAttach
{
    public override uint param => AttachTab.EggSpeclal;

    public EggData? Egg { get; private set; }

    public override void InitUI(object? arg) => Egg = arg as EggData;
}
