namespace Vexmoor.Client;

/// <summary>Small helpers that the lobby's screens share.</summary>
public static class GameUtil
{
    /// <summary>The text of a server's result code; a code without one gets the general text, which shows the number.</summary>
    public static string GetErrorCodeMsg(uint erroCode) =>
        Localization.GetText($"ErrorCode_{erroCode}") is { Length: > 0 } text ? text : Localization.GetText("ErrorCode", erroCode);

    /// <summary>Tries the texts that begin with <paramref name="prefix"/> first.</summary>
    public static string GetErrorCodeMsg(string prefix, uint erroCode) =>
        Localization.GetTextSimple($"{prefix}{erroCode}", out string? text) && text != "" ? text : GetErrorCodeMsg(erroCode);

    /// <summary>They go at the end of the frame, so a child's own handler may call this.</summary>
    public static void ClearChildren(Transform root)
    {
        for (int i = root.ChildCount - 1; i >= 0; i--)
        {
            root.GetChild(i).SceneObject.Destroy();
        }
    }
}
