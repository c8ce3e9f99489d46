/*
 * Starts the workbench: it collects the commands, picks one by the first argument and returns its
 * exit code. No argument, or --help alone, prints the list of commands. Expected errors become one
 * line on the error stream and exit code 2, while other exceptions pass through.
 */
using System.Reflection;
using System.Runtime;

namespace Vexmoor.Workbench;

/// <summary>Finds the command that the first argument names and runs it.</summary>
public static class Program
{
    public static int Main(string[] args)
    {
        ContentTypes.Add(Assembly.Load("Vexmoor.Client"));
        ICommand[] commands = [.. Discovery.CreateAll<ICommand>().OrderBy(command => command.Name, StringComparer.Ordinal)];
        if (args is [] or ["--help"])
        {
            Console.WriteLine("Tools for the builders of Vexmoor. './dev <command> --help' says more.\n");
            Table.Print(commands.Select(command => new[] { "  " + command.Name, command.Summary }));
            return 0;
        }

        try
        {
            ICommand command = commands.FirstOrDefault(command => command.Name == args[0])
                ?? throw new UsageException(Spelling.Unknown("command", args[0], commands.Select(command => command.Name)));
            // Looks for --help anywhere, before the arguments are parsed, so help comes even
            // beside wrong options.
            if (args.Contains("--help"))
            {
                return PrintHelp(command);
            }

            // A spare core compiles ahead what the last run of this command needed.
            ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
            // Each command has its own profile, because each needs other methods. The root above
            // has to be set first.
            ProfileOptimization.StartProfile(command.Name + ".profile");

            var arguments = new Arguments(args[1..], command.Options);
            // Counts the opening marks in Operands to learn how many words are allowed: "<figure>"
            // has one, so a second word, at index 1, is surplus. Missing words are left to the
            // command.
            return arguments.Operands.ElementAtOrDefault(command.Operands.Count(mark => mark is '<' or '[')) is { } surplus
                ? throw new UsageException($"'{surplus}' is one word too many. './dev {command.Name} --help' says more.")
                : command.Run(arguments);
        }
        catch (Exception exception) when (exception is UsageException or PlatformException or IOException or UnauthorizedAccessException)
        {
            // Prints the message alone, without a stack trace, as these errors come from input or
            // surroundings.
            Console.Error.WriteLine(exception.Message);
            return 2;
        }
    }

    private static int PrintHelp(ICommand command)
    {
        Console.WriteLine($"./dev {command.Name} {command.Operands}".TrimEnd());
        Console.WriteLine($"{command.Summary}\n");
        Table.Print(command.Options.Select(option => new[] { $"  --{option.Name} {option.Value}", option.Help }));
        // Parts the details from the options by an empty line, but from the summary there is one
        // already.
        string gap = command.Options.Count == 0 ? "" : "\n";
        Console.Write(command.Details == "" ? "" : $"{gap}{command.Details}\n");
        return 0;
    }
}
