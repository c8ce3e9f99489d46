/*
 * Chooses the work by the form of the arguments: keep, free and update serve releases, while two
 * arguments of which the first is an existing folder build the content. Main prints the message of
 * an UpdateException to the error stream. The exit code is 0 for success, 1 for a failed build or
 * an UpdateException, and 2 for arguments that fit no form.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>Turns the readable sources of content/ into what the game loads, and makes updates of it for the players of a release.</summary>
public static class Program
{
    public static int Main(string[] args)
    {
        try
        {
            return Run(args);
        }
        catch (UpdateException fault)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
    }

    private static int Run(string[] args)
    {
        switch (args)
        {
            case ["keep", var content, var release, .. var commit]:
                ReleaseKeeper.Keep(content, release, string.Concat(commit), Console.Out);
                return 0;
            case ["free", var release]:
                RunningPrograms.RequireNoneIn(release);
                return 0;
            // One further argument names the server's folder; with none, or with several, the
            // folder under Folders.Persistent is used.
            case ["update", var content, var release, var number, .. var server]:
                new UpdateMaker(content, release, Console.Out).Make(
                    number, server is [var folder] ? Path.GetFullPath(folder) : Path.Combine(Folders.Persistent, ServerFolder.Name));
                return 0;
            case [var source, var output] when Directory.Exists(source):
                return Build(source, output);
            default:
                Console.Error.WriteLine("Name the folder of the sources and the folder to build into, as './build content' does.");
                return 2;
        }
    }

    private static int Build(string source, string output)
    {
        // Any type here that implements the interface and is not abstract becomes a step, so it
        // needs a public constructor without parameters.
        IEnumerable<IContentStep> steps = typeof(Program).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IContentStep)))
            .Select(type => (IContentStep)Activator.CreateInstance(type)!);
        return new Pipeline(source, output, Console.Out).Run(steps) ? 0 : 1;
    }
}
