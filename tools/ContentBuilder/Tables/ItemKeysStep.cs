/*
 * Takes the items from the built table, derives the model keys that each item's type calls for,
 * and has RecordKeysStep compare them with the names known from the bundles. The table must
 * therefore be in the output folder before this step runs.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>Fails the build where an item that a match shows names a model, a board or an effect that no bundle holds.</summary>
public sealed class ItemKeysStep : IContentStep
{
    private const string Source = TableSet.Folder + "/iteminfo.yaml";

    public string Name => "item-keys";

    public IReadOnlyList<string> Inputs => [Source];

    public int Stage => 3;

    public bool ReadsClient => true;

    public void Build(BuildContext context)
    {
        string built = Path.Combine(context.OutputFolder, TableFile.Find(Source)!.Path);
        string[] lines = context.ReadText(Source).Split('\n');
        // The built table knows no source lines, so the line is searched for in the text. The
        // comma keeps item 7 from matching "Id: 70,". An id not written out gives -1 + 1 = 0.
        IEnumerable<NamedKey> named =
            from item in TableFile.Parse<ItemInfo>(File.ReadAllBytes(built), built).Datas
            from key in KeysOf(item)
            select new NamedKey(key, Source, Array.FindIndex(lines, line => line.Contains($"Id: {item.Id},")) + 1);
        RecordKeysStep.Check(context, named, [.. context.KnownNames(BundleStep.KeyNames)!]);
    }

    private static string[] KeysOf(ItemData item) => item.Type switch
    {
        ITEMTYPE.CHESS_PLAYER_SKIN => [item.ModelPath(), item.HighModelPath()],
        ITEMTYPE.SCENE => [BoardScenes.Folder + item.Model],
        ITEMTYPE.CHESS_EFFECTS => [item.ModelPath(), item.HighModelPath(), item.HitEffectModelPath()],
        ITEMTYPE.CHESS_COMBINE_EFFECT => [item.ModelPath()],
        _ => [],
    };
}
