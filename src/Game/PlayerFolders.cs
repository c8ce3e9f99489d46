namespace Vexmoor.Game;

/// <summary>Each running game has a player's folder to itself, and with it an account of its own.</summary>
internal static class PlayerFolders
{
    private const int MostPlayers = 16;

    /// <summary>Makes the first free one the game's, until the result is disposed or the process ends.</summary>
    public static IDisposable TakeFree()
    {
        string first = Folders.Persistent;
        for (int number = 1; number <= MostPlayers; number++)
        {
            string folder = number == 1 ? first : Path.Combine(first, "Players", $"{number}");
            if (TryLock(folder) is not { } held)
            {
                continue;
            }

            if (number > 1)
            {
                Console.WriteLine($"Vexmoor runs already, so this is player {number}, with an account of its own in {folder}.\n"
                    + $"Vexmoor 已在运行，这是玩家 {number}，使用自己的账号。");
            }

            Folders.Persistent = folder;
            return held;
        }

        throw new LaunchException(
            $"Vexmoor runs {MostPlayers} times already. Close one of its windows.\n已有 {MostPlayers} 个 Vexmoor 在运行，请关闭其中一个窗口。");
    }

    private static FileStream? TryLock(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return FileLock.Take(Path.Combine(folder, "game.lock"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new LaunchException(
                $"Vexmoor cannot write to {folder}: {error.Message} Name another folder with {Folders.HomeVariable}.\n"
                + $"Vexmoor 无法写入该文件夹，请用 {Folders.HomeVariable} 指定另一个。");
        }
    }
}
