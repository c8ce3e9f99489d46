namespace Vexmoor.Client;

/// <summary>Small helpers that the lobby's screens share.</summary>
public static class GameUtil
{
    /// <summary>The text of a server's result code; a code without one gets the general text, which shows the number.</summary>
    public static string GetErrorCodeMsg(uint erroCode) =>
        Localization.GetText($"ErrorCode_{erroCode}") is { Length: > 0 } text ? text : Localization.GetText("ErrorCode", erroCode);

    /// <summary>Tries the texts that begin with <paramref name="prefix"/> first.</summary>
    public static string GetErrorCodeMsg(string prefix, uint erroCode) =>
        Localization.GetText($"{prefix}{erroCode}") is { Length: > 0 } text ? text : GetErrorCodeMsg(erroCode);

    public static void ClearChildren(Transform root) => Utility.RemoveAllChild(root);
}
