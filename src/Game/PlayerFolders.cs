namespace Vexmoor.Game;

/// <summary>Each running game has a player's folder to itself, and on a server where another one plays, an account of its own.</summary>
internal static class PlayerFolders
{
    private const int MostPlayers = 16;
    private const string GameLock = "game.lock";

    private static string _first = "";

    /// <summary>Makes the first free one the game's, until the result is disposed or the process ends.</summary>
    public static IDisposable TakeFree()
    {
        _first = Folders.Persistent;
        foreach (string folder in All())
        {
            if (TryLock(folder, GameLock) is not { } held)
            {
                continue;
            }

            if (folder != _first)
            {
                Console.WriteLine($"Vexmoor runs already, so this game has settings of its own in {folder}, and on the same server another account.\n"
                    + "Vexmoor 已在运行，因此这个窗口使用自己的设置；在同一服务器上，还使用另一个账号。");
            }

            Folders.Persistent = folder;
            return held;
        }

        throw new LaunchException(
            $"Vexmoor runs {MostPlayers} times already. Close one of its windows.\n已有 {MostPlayers} 个 Vexmoor 在运行，请关闭其中一个窗口。");
    }

    /// <summary>
    /// Chooses the folder whose account this game plays on: its own if that has one on the server, else another one's that is free there,
    /// so that a friend's server knows the player again, whichever window joined it first.
    /// </summary>
    public static IDisposable? TakeAccount(Invitation server)
    {
        string own = Folders.Persistent;
        foreach (string folder in All().OrderBy(folder => !DesktopAccounts.Knows(folder, server)).ThenBy(folder => folder != own))
        {
            if ((folder == own || !IsComing(folder, server))
                && TryLock(DesktopAccounts.FolderIn(folder), $"{server.ServerName}.lock") is { } held)
            {
                DesktopAccounts.Home = folder;
                return held;
            }
        }

        return null;
    }

    private static IEnumerable<string> All() =>
        Enumerable.Range(1, MostPlayers).Select(number => number == 1 ? _first : Path.Combine(_first, "Players", $"{number}"));

    /// <summary>The folder's own game runs, and is on that server or may be on its way there.</summary>
    private static bool IsComing(string folder, Invitation server)
    {
        using FileStream? free = TryLock(folder, GameLock);
        return free == null && (Invitation.ReadFrom(folder) is not { } other || other.ServerName == server.ServerName);
    }

    private static FileStream? TryLock(string folder, string name)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return FileLock.Take(Path.Combine(folder, name));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new LaunchException(
                $"Vexmoor cannot write to {folder}: {error.Message} Name another folder with {Folders.HomeVariable}.\n"
                + $"Vexmoor 无法写入该文件夹，请用 {Folders.HomeVariable} 指定另一个。");
        }
    }
}
