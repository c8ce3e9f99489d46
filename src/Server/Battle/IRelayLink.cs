namespace Vexmoor.Server;

/// <summary>One client's line to the battle server, in process or over a socket.</summary>
public interface IRelayLink
{
    /// <summary>Sends at once or in order. The same message may go to several links, so it must not be changed.</summary>
    void Send(CSTcpMsg message);

    /// <summary>Everything after the messages sent so far is encrypted with this key.</summary>
    void UseKey(byte[] key);

    void Close();
}
