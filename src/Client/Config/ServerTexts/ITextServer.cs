namespace Vexmoor.Client;

/// <summary>What the server's texts need of the line to the hall.</summary>
public interface ITextServer
{
    /// <summary>Raised for every answer to <see cref="RequestTexts"/> that carries its body.</summary>
    event Action<CSRspGetLanguageData> TextsArrived;

    /// <summary>Raised when the server announces a new list of digests.</summary>
    event Action<CSNtfLanguageMd5List> DigestsArrived;

    /// <summary>Works before the login and connects if need be. The request is dropped while an earlier one awaits its answer.</summary>
    void RequestTexts(CSReqGetLanguageData request);
}
