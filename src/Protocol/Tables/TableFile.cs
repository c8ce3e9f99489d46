using System.Reflection;
using Google.Protobuf;

namespace Vexmoor.Protocol;

/// <summary>A configuration table: a file that holds exactly one encoded message, without header or checksum.</summary>
public sealed record TableFile(string Name, MessageParser Parser)
{
    public const string Folder = "Config/resbin/";

    /// <summary>Holds the tables that only the server reads. No resource update lists it.</summary>
    public const string ServerFolder = "Server/";

    /// <summary>The tables that the client reads.</summary>
    public static IReadOnlyList<TableFile> All { get; } =
    [
        new("accountlevelinfo", AccountLevelInfo.Parser),
        new("activitygroupinfo", ActivityGroupInfo.Parser),
        new("activityinfo", ActivityInfo.Parser),
        new("chargeinfo", ChargeInfo.Parser),
        new("chessplayerinfo", ChessPlayerInfo.Parser),
        new("common", CommonInfo.Parser),
        new("condparaphraseinfo", CondParaphraseInfo.Parser),
        new("cupinfo", CupInfo.Parser),
        new("eggawardinfo", EggAwardInfo.Parser),
        new("egginfo", EggInfo.Parser),
        new("genreinfo", GenreInfo.Parser),
        new("goodsinfo", GoodsInfo.Parser),
        new("goodsrandinfo", GoodsRandInfo.Parser),
        new("iteminfo", ItemInfo.Parser),
        new("languageinfo", LanguageInfo.Parser),
        new("lineupinfo", LineUpInfo.Parser),
        new("meleeinfo", MeleeInfo.Parser),
        new("modeinfo", ModeInfo.Parser),
        new("multiconfiginfo", MultiConfigInfo.Parser),
        new("passportinfo", PassportInfo.Parser),
        new("passportlevelinfo", PassportLevelInfo.Parser),
        new("passportlvlawardinfo", PassportLevelAwardInfo.Parser),
        new("passportshopinfo", PassportShopInfo.Parser),
        new("passporttaskinfo", PassportTaskInfo.Parser),
        new("phonetypeinfo", PhoneTypeInfo.Parser),
        new("propinfo", PropInfo.Parser),
        new("randchestawardinfo", RandChestAwardInfo.Parser),
        new("rankseasoneval", RankSeasonEvalInfo.Parser),
        new("seasoninfo", SeasonInfo.Parser),
        new("setname", SetNameInfo.Parser),
        new("staffinfo", StaffInfo.Parser),
    ];

    /// <summary>The file's path below the content folder.</summary>
    public string Path => $"{(IsServerOnly ? ServerFolder : Folder)}{Name}.bin";

    public bool IsServerOnly { get; private init; }

    /// <summary>
    /// A server's table is named like its record: "evalinfo.yaml" holds an <see cref="EvalInfo"/>. Null for no such record.
    /// </summary>
    public static TableFile? OfServer(string nameOrPath)
    {
        string name = System.IO.Path.GetFileNameWithoutExtension(nameOrPath).ToLowerInvariant();
        Type? record = typeof(TableFile).Assembly.GetType($"{typeof(TableFile).Namespace}.{name}", throwOnError: false, ignoreCase: true);
        object? found = record?.GetProperty(nameof(Parser), BindingFlags.Public | BindingFlags.Static)?.GetValue(null);
        return found is MessageParser parser && All.All(table => table.Parser != parser)
            ? new TableFile(name, parser) { IsServerOnly = true }
            : null;
    }

    /// <summary>The table with this name, file name or path, or null.</summary>
    public static TableFile? Find(string nameOrPath)
    {
        string name = System.IO.Path.GetFileNameWithoutExtension(nameOrPath);
        return All.FirstOrDefault(table => table.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Decodes a table; no bytes give a table without rows. <paramref name="path"/> only names the file in the error.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    public static T Parse<T>(ReadOnlySpan<byte> bytes, string path) where T : IMessage, new()
    {
        var table = new T();
        try
        {
            table.MergeFrom(bytes);
            return table;
        }
        catch (InvalidProtocolBufferException error)
        {
            throw new InvalidDataException($"{path} is damaged or holds no {typeof(T).Name}: {error.Message}", error);
        }
    }
}
