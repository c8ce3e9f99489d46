namespace Vexmoor.Client;

/// <summary>The players who follow the player back.</summary>
[ResourceConfig("UI/Prefabs/Hall/Friends/UIHallEachFllowsFriend")]
public sealed class UIHallEachFllowsFriend() : RelationPage(FRIENDTYPE.FOLLOW_EACH_OTHER)
{
    public override uint param => AttachTab.EachFllowsFriend;
}
