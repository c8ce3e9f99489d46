namespace Vexmoor.Core;

/// <summary>Keeps large files from taking the last of a disk on which the server must still save accounts, results and its log.</summary>
public static class DiskRoom
{
    private const long SpareBytes = 64 << 20;

    /// <param name="folder">It must exist.</param>
    /// <exception cref="IOException">The disk with that folder has no room for so much.</exception>
    public static void Require(string folder, long bytes)
    {
        long needed = bytes + SpareBytes;
        if (FreeBytes(folder) < needed)
        {
            throw new IOException($"{(needed >> 20) + 1} MB of free space are needed on the disk with {folder}.");
        }
    }

    /// <summary>More than anybody needs when the system has no figure: on Windows a folder of another machine is on no drive.</summary>
    public static long FreeBytes(string folder)
    {
        try
        {
            return new DriveInfo(folder).AvailableFreeSpace;
        }
        catch (Exception error) when (error is ArgumentException or IOException or UnauthorizedAccessException)
        {
            return long.MaxValue;
        }
    }
}
