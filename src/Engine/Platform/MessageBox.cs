using SDL;

namespace Vexmoor.Engine;

/// <summary>The system's own message box, for when the game cannot draw one. It needs no window.</summary>
public static class MessageBox
{
    /// <summary>Also writes to the console. Returns when the box is closed, and at once where there is no display.</summary>
    public static unsafe void ShowError(string message)
    {
        Console.Error.WriteLine(message);
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, new ApplicationOptions().Title, message, null);
    }
}
