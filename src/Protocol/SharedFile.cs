using System.Text;

namespace Vexmoor.Protocol;

/// <summary>Small files that one process writes and deletes while others read them.</summary>
internal static class SharedFile
{
    private const int MostAttempts = 100;
    private const int PauseMs = 10;

    /// <summary>Windows lets the file be deleted meanwhile only because the reader says so.</summary>
    public static string Read(string path)
    {
        using var reader = new StreamReader(
            new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }

    /// <summary>Whole or not at all, and for the file's owner alone.</summary>
    public static void Write(string path, string text) => Insist(() => SafeFile.WritePrivate(path, Encoding.UTF8.GetBytes(text)));

    public static void Delete(string path) => Insist(() => File.Delete(path));

    /// <summary>On Windows a name is taken until the last reader has closed the file, and any virus scanner may be one.</summary>
    private static void Insist(Action change)
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                change();
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && attempt < MostAttempts
                && error is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(PauseMs);
            }
        }
    }
}
