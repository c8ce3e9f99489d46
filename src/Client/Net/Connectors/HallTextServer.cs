/*
 * Requests texts over the hall's line and passes what arrives on as events. Creating it registers
 * its handlers with the hall's network, so answers come through OnTexts and not through a callback
 * of the request.
 */
namespace Vexmoor.Client;

/// <summary>The hall as the source of the server's texts.</summary>
internal sealed class HallTextServer : ITextServer
{
    public HallTextServer() => HallConnector.Instance.Network.RegisterMsgCallback(this);

    public event Action<CSRspGetLanguageData>? TextsArrived;

    public event Action<CSNtfLanguageMd5List>? DigestsArrived;

    /// <summary>
    /// Works before any login, as it only connects. A second request is dropped while the first is
    /// unanswered.
    /// </summary>
    public void RequestTexts(CSReqGetLanguageData request) =>
        HallConnector.SendPreLoginMsg(new CSTcpMsg(CSMsgID.REQ_GET_LANGUAGE_DATA) { Req = { GetLanguageData = request } });

    [CsTcpMsgCallback(CSMsgID.RSP_GET_LANGUAGE_DATA)]
    private void OnTexts(CSTcpMsg msg)
    {
        if (msg.Rsp.GetLanguageData is { } texts)
        {
            TextsArrived?.Invoke(texts);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_LANGUAGE_MD5_LIST)]
    private void OnDigests(CSTcpMsg msg)
    {
        if (msg.Ntf.LanguageMd5List is { } digests)
        {
            DigestsArrived?.Invoke(digests);
        }
    }
}
