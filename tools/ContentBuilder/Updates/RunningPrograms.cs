using System.ComponentModel;
using System.Diagnostics;

namespace Vexmoor.ContentBuilder;

/// <summary>Knows whether somebody plays from a release's folder. If it were replaced, their game would read the new content.</summary>
internal static class RunningPrograms
{
    /// <param name="folder">Without links on its way: the system names programs by where they really lie.</param>
    /// <exception cref="UpdateException">One of the folder's programs runs.</exception>
    public static void RequireNoneIn(string folder)
    {
        string start = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        if (Process.GetProcesses().Any(process => PathOf(process)?.StartsWith(start, StringComparison.OrdinalIgnoreCase) == true))
        {
            throw new UpdateException($"Somebody plays from {folder}, so it cannot be replaced now. Close the game, and make the release again. "
                + "The game's server ends by itself, at the latest five minutes after a match was left.");
        }
    }

    /// <summary>Null for one that has ended, and for another user's, which only that user may look at.</summary>
    private static string? PathOf(Process process)
    {
        try
        {
            return process.MainModule?.FileName;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException)
        {
            return null;
        }
    }
}
