namespace Vexmoor.Server;

/// <summary>Sharing on the social networks.</summary>
internal sealed class PlatformHandlers
{
    [Handles(CSMsgID.REQ_SHARE)]
    private CSRspShare Share(Player player)
    {
        player.Raise(new PictureShared());
        return new();
    }
}
