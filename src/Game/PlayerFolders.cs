namespace Vexmoor.Game;

/// <summary>
/// Each running game has a player's folder to itself. The accounts in the folders are for all games: two on one server play on two.
/// </summary>
internal static class PlayerFolders
{
    private const int MostPlayers = 16;

    private static string[] _all = [];

    /// <summary>Makes the first free one the game's, until the result is disposed or the process ends.</summary>
    public static IDisposable TakeFree()
    {
        string first = Folders.Persistent;
        _all = [first, .. Enumerable.Range(2, MostPlayers - 1).Select(number => Path.Combine(first, "Players", $"{number}"))];
        foreach (string folder in _all)
        {
            if (TryLock(folder, "game.lock") is not { } held)
            {
                continue;
            }

            if (folder != first)
            {
                Console.WriteLine(
                    $"Vexmoor runs already, so this window has its own settings, in {folder}. On the same server it is another player.\n"
                    + "Vexmoor 已在运行，因此这个窗口使用单独的设置；若在同一服务器上，则是另一位玩家。");
            }

            Folders.Persistent = folder;
            return held;
        }

        throw TooMany();
    }

    /// <summary>
    /// Makes an account on that server the game's, until the result is disposed or the process ends: the one in its own folder, else one
    /// in another that no game plays on. Where there is none, the login makes one.
    /// </summary>
    public static IDisposable TakeAccount(Invitation server)
    {
        string own = Folders.Persistent;
        IEnumerable<string> known = _all.Where(folder => DesktopAccounts.Knows(folder, server)).OrderBy(folder => folder != own);

        // A new account comes after those that the server knows. In an earlier folder the next game would take it for the player's.
        IEnumerable<string> others = _all.Skip(Array.FindLastIndex(_all, folder => folder == own || DesktopAccounts.Knows(folder, server)));
        foreach (string folder in known.Concat(others))
        {
            if (TryLock(DesktopAccounts.FolderIn(folder), $"{server.ServerName}.lock") is { } held)
            {
                DesktopAccounts.Home = folder;
                return held;
            }
        }

        throw TooMany();
    }

    private static LaunchException TooMany() =>
        new($"Vexmoor runs {MostPlayers} times already. Close one of its windows.\n已有 {MostPlayers} 个 Vexmoor 在运行，请关闭其中一个窗口。");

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
