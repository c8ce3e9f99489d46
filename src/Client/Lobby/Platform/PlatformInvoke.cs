namespace Vexmoor.Client;

/// <summary>The host's measures in the screen's own pixels. Its plain calls are those of <see cref="AppUtil"/>.</summary>
public static class PlatformInvoke
{
    public static float GetNotchHeight() => AppUtil.GetNotchHeight() * Screen.Width / Screen.WindowWidth;
}
