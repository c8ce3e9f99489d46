namespace Vexmoor.ContentBuilder;

/// <summary>What earlier steps have built and a table may name.</summary>
internal sealed record OutsideNames(
    IReadOnlySet<string> Languages,
    IReadOnlySet<string> Texts,
    IReadOnlySet<string> Pictures,
    IReadOnlySet<uint> Pieces,
    IReadOnlySet<uint> Synergies)
{
    public static OutsideNames Read(BuildContext context)
    {
        string json = new FolderRecordFiles(context.OutputFolder).ReadText(ResourceConfigAttribute.GetResouceKey<BattleMetas>()!);
        BattleMetas records = JsonMapper.FromJson<BattleMetas>(json)!;
        return new OutsideNames(
            context.KnownNames(TextStep.LanguageNames)!,
            context.KnownNames(TextStep.KeyNames)!,
            context.KnownNames(NamesStep.PictureNames)!,
            records.EntityList.Select(entity => entity.ResID).ToHashSet(),
            records.IdentityList.Select(identity => identity.ResId).ToHashSet());
    }
}
