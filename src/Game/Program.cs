using System.Runtime;

namespace Vexmoor.Game;

/// <summary>The program that a player starts.</summary>
public static class Program
{
    private const string Usage = $"""
        Starts Vexmoor. It takes no options.
        The environment variable {Folders.HomeVariable} names another folder for the player's files.
        """;

    public static int Main(string[] args)
    {
        if (args is [string first, ..])
        {
            Console.WriteLine(Usage);
            return first == "--help" ? 0 : 2;
        }

        AppDomain.CurrentDomain.UnhandledException += (_, crash) => CrashReport.ShowAndExit(crash.ExceptionObject);
        try
        {
            Play();
            return 0;
        }
        catch (PlatformException failure)
        {
            MessageBox.ShowError(failure.Message);
            return 1;
        }
    }

    private static void Play()
    {
        // A spare core compiles ahead what the last start needed.
        ProfileOptimization.SetProfileRoot(Folders.Cache);
        ProfileOptimization.StartProfile("start.profile");

        Assets.UsesSamples = false;
        using IDisposable application = Application.Start(new ApplicationOptions());
        Boot.StartGame();
        Application.Run();
        GameServices.Stop();
    }
}
