/*
 * Turns protobuf bytes into indented JSON on the console. Run finds the file, picks a parser and
 * prints what it reads. The parser comes from the --message option if given, else from the table
 * that the path is named like. Wrong names and unreadable bytes end in a UsageException, which
 * Program prints as a plain message.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using Google.Protobuf;

namespace Vexmoor.Workbench;

/// <summary>Prints a table file, or the bytes of one decrypted message, as JSON.</summary>
public sealed class DumpCommand : ICommand
{
    private static readonly JsonSerializerOptions Readable =
        new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public string Name => "dump";

    public string Summary => "Prints a table file or the bytes of one decrypted message as JSON.";

    public string Operands => "<file or table name>";

    public IReadOnlyList<Option> Options =>
        [new("message", "what the file holds: a message (CSRspLogin) or the body of a frame (RSP_LOGIN)", "<name>")];

    public int Run(Arguments arguments)
    {
        string path = FindFile(arguments.Operand(0, "a file, or a table such as cupinfo"));
        MessageParser parser = arguments.Text("message") is { } name
            ? FindParser(name)
            : TableFile.Find(path)?.Parser
                ?? throw new UsageException($"{path} is not named like a table. Say what it holds: --message <name>");
        try
        {
            // The protobuf formatter writes no indentation, so its text is parsed and written once
            // more with the options above.
            using var json = JsonDocument.Parse(JsonFormatter.Default.Format(parser.ParseFrom(File.ReadAllBytes(path))));
            Console.WriteLine(JsonSerializer.Serialize(json, Readable));
            return 0;
        }
        catch (InvalidProtocolBufferException error)
        {
            throw new UsageException($"{path} is damaged, encrypted or holds another message: {error.Message}");
        }
    }

    /// <summary>
    /// Takes an existing file first, so a file in the working folder wins over a table of the same
    /// name.
    /// </summary>
    private static string FindFile(string operand)
    {
        if (File.Exists(operand))
        {
            return operand;
        }

        // An operand with a folder in it can't be a table's name, so it fails here rather than
        // with a list of tables.
        if (Path.GetFileName(operand) != operand)
        {
            throw new UsageException($"There is no file {operand}.");
        }

        TableFile table = TableFile.Find(operand)
            ?? throw new UsageException(Spelling.Unknown("file or table", operand, TableFile.All.Select(table => table.Name)));
        string path = Path.Combine(Assets.ContentFolder, table.Path);
        return File.Exists(path) ? path : throw new UsageException($"The built content has no {table.Path}.");
    }

    /// <summary>
    /// Knows a message by its own name or by its id. An id leads to the parser of the container, as
    /// that is what a frame's body holds.
    /// </summary>
    private static MessageParser FindParser(string name)
    {
        var parsers = MessageRegistry.Messages.ToDictionary(message => message.Name,
            message => message.Parser);
        foreach (CSMsgID id in MessageRegistry.Ids)
        {
            parsers[id.ToString()] = MessageRegistry.ContainerOf(id)!.Parser;
        }

        return parsers.GetValueOrDefault(name) ?? throw new UsageException(Spelling.Unknown("message", name, parsers.Keys));
    }
}
