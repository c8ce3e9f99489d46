using System.Runtime.InteropServices;

namespace Vexmoor.Game;

/// <summary>The last resort for an exception that nobody caught, on any thread.</summary>
internal static class CrashReport
{
    private const string FileName = "crash.log";

    public static void ShowAndExit(object exception)
    {
        MessageBox.ShowError($"Vexmoor has to close because of an error.\nVexmoor 发生错误，必须关闭。\n{Save(exception)}");
        Environment.Exit(1);
    }

    /// <summary>Answers where the details are, or the error itself if they could not be written.</summary>
    private static string Save(object exception)
    {
        try
        {
            string path = Path.Combine(Folders.Persistent, FileName);
            string heading = $"{DateTime.UtcNow:u} Vexmoor {Application.Version}, {RuntimeInformation.OSDescription}";
            File.AppendAllText(path, $"{heading}\n{exception}\n\n");
            return $"The details are in {path}\n详情见以上文件。";
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return (exception as Exception)?.Message ?? $"{exception}";
        }
    }
}
