/*
 * Wraps two host calls as plain helpers; both go straight to the host, so a HostException from a
 * failed call reaches the caller.
 */
using System.Globalization;

namespace Vexmoor.Client;

public static partial class Utility
{
    public static void CopyStringToClipboard(string? text)
    {
        if (!string.IsNullOrEmpty(text))
        {
            AppUtil.Host.Call("CopyTextToClipboard", text);
        }
    }

    /// <summary>The pixels that a keyboard on the screen covers.</summary>
    public static float GetKeyboardHeight() => float.Parse(AppUtil.Host.Call("getKeyboardHeight") ?? "0", CultureInfo.InvariantCulture);
}
