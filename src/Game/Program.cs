using System.Runtime;

namespace Vexmoor.Game;

/// <summary>The program that a player starts.</summary>
public static class Program
{
    public static int Main(string[] args)
    {
        if (args.Contains("--help"))
        {
            Tell(Console.Out, GameOptions.Usage);
            return 0;
        }

        if (GameOptions.Parse(args, out string fault) is not { } options)
        {
            Tell(Console.Error, fault);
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
        var server = new LocalServer(serverFolder, options);
        Task<RunningServer>? starting = options.Join == null ? Task.Run(server.FindOrStart) : null;

        // A spare core compiles ahead what the last start needed.
        ProfileOptimization.SetProfileRoot(Folders.Cache);
        ProfileOptimization.StartProfile("start.profile");

        Assets.UsesSamples = false;
        using IDisposable application = Application.Start(new ApplicationOptions(Icon: ReadIcon()));
        Boot.Launch();
        RunningServer? running = starting?.GetAwaiter().GetResult();
        (running?.Invitation ?? options.Join!).WriteTo(Folders.Persistent);
        if (options.Share)
        {
            string words = $"--join {running!.SharedInvitation}";
            Clipboard.Text = words;
            Tell(Console.Out, $"Friends on your network start their game with this, which is on the clipboard:\n{words}");
        }

        if (running != null)
        {
            server.Watch();
        }

        Boot.StartGame();
        Application.Run();
        GameServices.Stop();
    }

    private static byte[] ReadIcon()
    {
        using var file = new BinaryReader(typeof(Program).Assembly.GetManifestResourceStream("icon.png")!);
        return file.ReadBytes((int)file.BaseStream.Length);
    }

    /// <summary>On Windows the program has no console, even when it is started from one; there a box shows the text.</summary>
    private static void Tell(TextWriter console, string text)
    {
        console.WriteLine(text);
        if (Console.OpenStandardOutput() == Stream.Null)
        {
            MessageBox.ShowNote(text);
        }
    }
}
