using System.Runtime;

namespace Vexmoor.Game;

/// <summary>The program that a player starts.</summary>
public static class Program
{
    public static int Main(string[] args)
    {
        if (args.Contains("--help"))
        {
            Console.WriteLine(GameOptions.Usage);
            return 0;
        }

        if (GameOptions.Parse(args, out string fault) is not { } options)
        {
            Console.Error.WriteLine(fault);
            return 2;
        }

        AppDomain.CurrentDomain.UnhandledException += (_, crash) => CrashReport.ShowAndExit(crash.ExceptionObject);
        try
        {
            Play(options);
            return 0;
        }
        catch (Exception failure) when (failure is PlatformException or LaunchException)
        {
            MessageBox.ShowError(failure.Message);
            return 1;
        }
    }

    private static void Play(GameOptions options)
    {
        var serverFolder = new ServerFolder(Path.Combine(Folders.Persistent, ServerFolder.Name));
        using IDisposable seat = PlayerFolders.TakeFree();

        // The server starts while the window opens.
        Task<Invitation> invitation = options.Join is { } joined
            ? Task.FromResult(joined)
            : Task.Run(new LocalServer(serverFolder, options).FindOrStart);

        // A spare core compiles ahead what the last start needed.
        ProfileOptimization.SetProfileRoot(Folders.Cache);
        ProfileOptimization.StartProfile("start.profile");

        Assets.UsesSamples = false;
        using IDisposable application = Application.Start(new ApplicationOptions());
        Boot.Launch();
        invitation.GetAwaiter().GetResult().WriteTo(Folders.Persistent);
        Boot.StartGame();
        Application.Run();
        GameServices.Stop();
    }
}
