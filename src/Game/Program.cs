/*
 * Takes the game from its command line to its exit code. Main answers the options and turns
 * expected failures into a message box, while Play claims a player's folder and the content, then
 * runs the window's loop as FindServer works on a pool thread. That task takes the invitation
 * given for joining or gets a local server, and Enter then claims an account there. The order in
 * Play matters, because its early steps change static folder settings that later ones read.
 */
using System.Runtime;

namespace Vexmoor.Game;

/// <summary>The program that a player starts.</summary>
public static class Program
{
    /// <summary>Held until the process ends.</summary>
    private static IDisposable? _account;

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
        // Built before TakeFree changes Folders.Persistent: a second window gets Players/2 below
        // it, yet must look for the server where the first one does.
        var serverFolder = new ServerFolder(Path.Combine(Folders.Persistent, ServerFolder.Name));
        using IDisposable seat = PlayerFolders.TakeFree();
        using IDisposable? content = PlayedContent.Keep(kept => options.Join == null && LocalServer.NeedsOldContent(serverFolder, kept));
        Folders.UseOwnPictures();

        // The server starts while the game opens its window and shows its first pictures; only the login waits for it.
        Invitation.RemoveFrom(Folders.Persistent);
        // Starts after Keep has set Assets.ContentFolder, which LocalServer copies when it is
        // constructed, and after RemoveFrom, which could otherwise delete the invitation that
        // Enter writes.
        Task invited = DesktopHost.ServerStart = Task.Run(() => FindServer(serverFolder, options));

        // A spare core compiles ahead what the last start needed.
        ProfileOptimization.SetProfileRoot(Folders.Cache);
        ProfileOptimization.StartProfile("start.profile");

        Assets.UsesSamples = false;
        using IDisposable application = Application.Start(new ApplicationOptions(Icon: ReadIcon()));
        // A failed search for the server ends the loop below, so that Play gets to report it.
        invited.ContinueWith(_ => Application.Quit(), TaskContinuationOptions.OnlyOnFaulted);
        Boot.StartGame();
        Application.Run();
        GameServices.Stop();
        // GetResult rethrows the exception itself, not an AggregateException, so the filter in
        // Main recognises a LaunchException and returns 1.
        if (invited.IsFaulted)
        {
            // Throws what kept the server from starting.
            invited.GetAwaiter().GetResult();
        }
    }

    private static void FindServer(ServerFolder folder, GameOptions options)
    {
        if (options.Join is { } friends)
        {
            Enter(friends);
            return;
        }

        var server = new LocalServer(folder, options);
        RunningServer running = server.FindOrStart();
        Enter(running.Invitation);
        server.Watch();
        if (options.Share)
        {
            // Posted to the frame loop because this method runs on a pool thread.
            FrameLoop.Post(() => ShowInvitation(running, server.WarningFor(running)));
        }
    }

    private static void Enter(Invitation server)
    {
        // Claimed first: when no account is free this throws, and no invitation is written.
        _account = PlayerFolders.TakeAccount(server);
        server.WriteTo(Folders.Persistent);
    }

    private static void ShowInvitation(RunningServer shared, string warning)
    {
        string words = $"--join {shared.SharedInvitation}";
        Clipboard.Text = words;
        Tell(Console.Out,
            $"Friends on your network start their game with this, which is on the clipboard:\n同一网络中的朋友用以下选项启动游戏（已复制）：\n{words}"
            + warning);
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
