namespace Vexmoor.Engine;

/// <summary>How the application starts. The size is a wish: a window shrinks to what its display has room for.</summary>
/// <param name="Icon">The window's icon, as the bytes of a PNG file.</param>
public sealed record ApplicationOptions(
    DisplayMode Mode = DisplayMode.Window, int Width = 1334, int Height = 750, string Title = "Vexmoor", byte[]? Icon = null);

public enum DisplayMode
{
    Window,

    /// <summary>Real drawing into <see cref="Screen.Target"/>, without a display.</summary>
    Offscreen,

    /// <summary>No graphics at all.</summary>
    None,
}
