using SDL;

namespace Vexmoor.Engine;

/// <summary>The system's clipboard; without a window, one that only this program sees.</summary>
public static class Clipboard
{
    public static string Text
    {
        get => Application.Mode == DisplayMode.Window ? SDL3.SDL_GetClipboardText() ?? "" : field;
        set
        {
            field = value;
            if (Application.Mode == DisplayMode.Window && !SDL3.SDL_SetClipboardText(value))
            {
                Log.Warning($"The text could not be put on the clipboard: {SDL3.SDL_GetError()}");
            }
        }
    } = "";
}
