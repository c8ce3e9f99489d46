using System.Text.RegularExpressions;
using SDL;

namespace Vexmoor.Engine;

/// <summary>The system's own message box, for when the game cannot draw one. It needs no window.</summary>
public static partial class MessageBox
{
    /// <summary>Also writes to the console. Returns when the box is closed, and at once where there is no display.</summary>
    public static void ShowError(string message)
    {
        Console.Error.WriteLine(message);
        Show(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, message);
    }

    /// <summary>Returns when the box is closed, and at once where there is no display.</summary>
    public static void ShowNote(string message) => Show(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, message);

    private static unsafe void Show(SDL_MessageBoxFlags kind, string message)
    {
        string wrapped = string.Join('\n', Line().Matches(message).Select(line => line.Value));
        SDL3.SDL_ShowSimpleMessageBox(kind, new ApplicationOptions().Title, wrapped, null);
    }

    /// <summary>Up to 80 characters of whole words, or one longer word. Some systems break no line, however wide the box gets.</summary>
    [GeneratedRegex(@"\S.{0,79}(?=\s|$)|\S+")]
    private static partial Regex Line();
}
