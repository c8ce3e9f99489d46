/*
 * Tells for a column of the tables what its value refers to: an item, a text, a picture, a date
 * and so on. The list is written by kind for easy reading and turned once into a dictionary by
 * full field name, which KindOf then asks. A column that is not listed counts as Plain.
 */
using Google.Protobuf.Reflection;

namespace Vexmoor.ContentBuilder;

internal enum ColumnKind
{
    /// <summary>
    /// Has to stay first: as the value 0 it is what KindOf returns for a column that is not found.
    /// </summary>
    Plain,
    Item,

    /// <summary>A key of the tables' own texts.</summary>
    TableText,

    /// <summary>Keys of those or of the language files, with "|" between them.</summary>
    Texts,

    Picture,

    /// <summary>A figure by its id, as in "figure/hare", or another key.</summary>
    Model,
    Day,
    Moment,
    Cup,
    Season,
    Synergy,

    /// <summary>Ids of pieces, with "|" between them.</summary>
    Pieces,
}

/// <summary>Which columns of the tables name something else.</summary>
internal static class Columns
{
    /// <summary>
    /// Each name becomes a key with "msg." before it, so "Award.Id" is stored as "msg.Award.Id" and
    /// covers awards in whichever row they stand. Put one space between names, and list a column
    /// only once: a repeated key throws while the class is initialized, and every later use of it
    /// fails too.
    /// </summary>
    private static readonly Dictionary<string, ColumnKind> Kinds = new (ColumnKind Kind, string Columns)[]
    {
        (ColumnKind.Item, "Award.Id Consume.Id PropData.Id PropData.ExperienceTargetId PassportData.ShowAwards"),
        (ColumnKind.Item, "CommonInfo.BattleStarPriceId NewAccountInfo.Worn BotInfo.Portraits BotInfo.Skins BotInfo.Scenes"),
        (ColumnKind.Item, "ChessPlayerData.Skins ChessPlayerData.Actions ChessPlayerData.Pictures ChessPlayerData.Voices"),
        (ColumnKind.TableText, "ItemData.Name ItemData.Desc ChessPlayerData.Name CupData.Name ChargeData.Desc SeasonData.CondDesc"),
        (ColumnKind.TableText, "PassportTaskData.Title PassportTaskData.Desc ActivityData.Title ActivityData.Desc MeleeData.Desc"),
        (ColumnKind.Texts, "EggData.Name EggData.SubName EggData.Desc GoodsDetail.Name GoodsDetail.Desc RankSeasonEvalData.Desc"),
        (ColumnKind.Texts, "LineUpData.Desc GenreData.Name GenreData.Desc GenreData.AdvantageList GenreData.WeaknessList"),
        (ColumnKind.Texts, "ModeData.Name ActivityGroupData.TabName"),
        (ColumnKind.Picture, "ItemData.Icon ChessPlayerData.Icon CupData.Icon CupData.Icon2 ChargeData.Icon EggData.Icon"),
        (ColumnKind.Picture, "GoodsDetail.Icon GoodsDetail.Background LineUpData.Icon ActivityGroupData.TabIcon StaffInfo.VexmoorLogo"),
        (ColumnKind.Model, "ItemData.Model"),
        (ColumnKind.Day, "SeasonData.BeginDate SeasonData.EndDate SeasonData.PassportBeginDate SeasonData.PassportEndDate"),
        (ColumnKind.Day, "GlobalInfo.BaseWeekDate"),
        (ColumnKind.Moment, "GiftCodeData.EndTime"),
        (ColumnKind.Moment, "EggData.BeginTime EggData.EndTime EggData.BeginShowTime EggData.EndShowTime"),
        (ColumnKind.Moment, "ActivityGroupData.BeginTime ActivityGroupData.EndTime ActivityGroupData.BeginShowTime"),
        (ColumnKind.Moment, "ActivityGroupData.EndShowTime PassportData.OnSaleBeginTime PassportData.OnSaleEndTime"),
        (ColumnKind.Cup, "SeasonData.Cup RankSeasonEvalData.Cup"),
        (ColumnKind.Season, "RankSeasonEvalData.Season PassportLevelAwardData.Season PassportTaskData.Season"),
        (ColumnKind.Synergy, "LineUpData.RaceId GenreData.RaceId"),
        (ColumnKind.Pieces, "GenreData.ChessList GenreData.PriorChessList StandbyChess.Left StandbyChess.Right"),
    }.SelectMany(line => line.Columns.Split(' ').Select(column => KeyValuePair.Create("msg." + column, line.Kind))).ToDictionary();

    /// <summary>
    /// The match is exact, including case, so a message or field that is renamed must be renamed in
    /// the list as well, or its column turns Plain without an error.
    /// </summary>
    public static ColumnKind KindOf(FieldDescriptor field) => Kinds.GetValueOrDefault(field.FullName);
}
