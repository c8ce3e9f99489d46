namespace Vexmoor.Client;

/// <summary>The players whom the player follows.</summary>
[ResourceConfig("UI/Prefabs/Hall/Friends/UIHallFllowsFriend")]
public sealed class UIHallFllowsFriend() : RelationPage(FRIENDTYPE.FOLLOW)
{
    public override uint param => AttachTab.FllowsFriend;
}
