namespace Vexmoor.Server;

/// <summary>Login channels and sharing. There is one channel, and every account is bound to it.</summary>
internal sealed class PlatformHandlers
{
    [Handles(CSMsgID.REQ_BIND_ACCOUNT)]
    private CSRspBindAccount Bind(Player player) => throw new Refusal(RESULT.FUNCTION_NOT_OPEN);

    [Handles(CSMsgID.REQ_SHARE)]
    private CSRspShare Share(Player player)
    {
        player.Raise(new PictureShared());
        return new();
    }
}
