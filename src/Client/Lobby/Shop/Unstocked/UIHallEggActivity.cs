namespace Vexmoor.Client;

/// <summary>An empty page for an event's wheel. The shop shows every wheel on <see cref="UIHallEggCommon"/>.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallEggActivity")]
public sealed class UIHallEggActivity : UIAttach
{
    public override uint param => AttachTab.EggActivity;
}
