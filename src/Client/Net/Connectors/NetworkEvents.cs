using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Reports on the connections for the host's analytics.</summary>
internal static class NetworkEvents
{
    /// <summary>Flags are written as 1 and 0. A host that fails is logged and stops no login.</summary>
    public static void Send(string name, params (string Key, object Value)[] pairs) =>
        Guarded.Call(() => PlatformBridge.Instance.SetEvent(name, pairs.ToDictionary(pair => pair.Key, pair => TextOf(pair.Value))));

    private static string TextOf(object value) => value switch
    {
        true => "1",
        false => "0",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };
}
