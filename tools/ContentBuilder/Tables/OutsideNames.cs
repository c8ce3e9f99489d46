/*
 * Collects, in one call of Read, the names and ids against which the table checks hold their
 * references. The names come from the build context, the pieces and synergies from the battle
 * records in the output folder, so those must be built before. From the same records it derives
 * the piece table, which TablesStep stores beside the tables read from sources.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>What earlier steps have built and a table may name.</summary>
internal sealed record OutsideNames(
    IReadOnlySet<string> Languages,
    IReadOnlySet<string> Texts,
    IReadOnlySet<string> Pictures,
    IReadOnlySet<uint> Pieces,
    IReadOnlySet<uint> Synergies,
    ChessInfo PieceTable)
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
            records.IdentityList.Select(identity => identity.ResId).ToHashSet(),
            PieceTableOf(records));
    }

    /// <summary>The server reads no battle records, yet counts the pieces bought by race, profession and quality.</summary>
    private static ChessInfo PieceTableOf(BattleMetas records)
    {
        HashSet<uint> races = [.. records.IdentityList.Where(kind => kind.IdentityType == IdentityType.Race).Select(kind => kind.ResId)];
        var table = new ChessInfo();
        foreach (EntityRes entity in records.EntityList)
        {
            // Entities without chessman data are no pieces and get no row.
            if (ComBase.GetComMeta<ResMetaChessmanUnit>(entity) is { } unit)
            {
                // An identity that is not a race counts as a profession: with 3 as a race,
                // identities 3 and 8 give Races 3 and Professions 8.
                table.Datas.Add(new ChessData
                {
                    Id = entity.ResID,
                    ChessId = ChessmanCardRes.EntityResIdToCardId(entity.ResID),
                    Star = ChessmanCardRes.EntityResIdToCardLvl(entity.ResID),
                    Quality = unit.Quality,
                    Races = { unit.Identities.Where(races.Contains) },
                    Professions = { unit.Identities.Except(races) },
                });
            }
        }

        return table;
    }
}
