using Google.Protobuf;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Builds the table files of content/tables and content/server, once they agree with each other and with texts, pictures
/// and battle records.
/// </summary>
public sealed class TablesStep : IContentStep
{
    private const string PublicFolder = TableSet.ServerFolder + "/public";

    public string Name => TableSet.Folder;

    public IReadOnlyList<string> Inputs => [Name, TableSet.ServerFolder];

    public IReadOnlyList<string> After => ["battle", "names", "texts"];

    public void Build(BuildContext context)
    {
        var tables = new TableSet(context);
        tables.Read();

        // Half-read rows would only bring errors that follow from the first.
        if (!context.Errors.IsEmpty)
        {
            return;
        }

        var outside = OutsideNames.Read(context);
        new ColumnChecks(tables, outside).Run();
        new TextChecks(tables, outside).Run();
        new ItemChecks(tables).Run();
        new ShopChecks(tables).Run();
        new GiftChecks(tables).Run();
        new ProgressChecks(tables, outside).Run();
        new PassChecks(tables, context).Run();
        foreach ((TableFile file, IMessage table) in tables.Files)
        {
            context.AddFile(file.Path, table.ToByteArray());
        }

        context.AddFile(TableFile.OfServer(nameof(ChessInfo))!.Path, outside.PieceTable.ToByteArray());
        foreach (string file in context.Files(PublicFolder))
        {
            context.AddFile($"{TableFile.ServerFolder}Public{file[PublicFolder.Length..]}", context.ReadBytes(file));
        }
    }
}
