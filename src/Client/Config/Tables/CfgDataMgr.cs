namespace Vexmoor.Client;

/// <summary>
/// The game's tables and the look-ups into them. A table is read, and an index made, when it is first asked for. Rows and read-only
/// lists are shared and hold until the next resource update; a <see cref="List{T}"/> is the caller's own.
/// </summary>
[AutoCreateSingleton]
public sealed partial class CfgDataMgr : Singleton<CfgDataMgr>
{
    private const string Folder = TableFile.Folder;

    private static readonly PbResHolder<CommonInfo> Common = new(Folder + "common");
    private static readonly PbResHolder<StaffInfo> Staff = new(Folder + "staffinfo");
    private static readonly PbResListHolder<SetNameInfo, SetNameData> Renames = new(Folder + "setname", table => table.Datas);
    private static readonly PbResListHolder<PhoneTypeInfo, PhoneTypeData> Phones = new(Folder + "phonetypeinfo", table => table.Datas);
    private static readonly PbResListHolder<LineUpInfo, LineUpData> LineUps = new(Folder + "lineupinfo", table => table.Datas);
    private static readonly PbResListHolder<GenreInfo, GenreData> Strategies = new(Folder + "genreinfo", table => table.Datas);

    public CommonInfo CommonCfgInfo => Common.Data;

    public StaffInfo StaffInfo => Staff.Data;

    /// <summary>The picture quality of known devices, by model name, in file order.</summary>
    public IReadOnlyDictionary<string, int> PhoneRenderLevels =>
        Phones.Index(static table =>
            table.Datas.DistinctBy(row => row.DeviceName).ToDictionary(row => row.DeviceName, row => (int)row.Level));

    public override void Initialize() => Reload();

    /// <summary>Hands the tables' texts to the text look-up. The holders follow a resource update by themselves.</summary>
    public void Reload()
    {
        Dictionary<string, List<string>> texts = [];
        foreach (LanguageData row in PbResHolder<LanguageInfo>.Read(Folder + "languageinfo").Datas)
        {
            texts[row.Key] = [.. row.Languages];
        }

        Localization.Instance.InitCfgTxtDic(texts);
    }

    /// <summary>The price of the next rename after <paramref name="setCount"/> earlier ones; the last row prices all later ones.</summary>
    public SetNameData? GetSetNameConsumByCount(uint setCount)
    {
        IReadOnlyList<SetNameData> rows = Renames.Datas;
        if (rows.Count == 0)
        {
            return null;
        }

        return setCount + 1L >= rows.Count ? rows[^1] : Renames.First(static row => row.Count, setCount + 1) ?? rows[0];
    }

    public bool GetLineUpDatas(out List<LineUpData> lineUpDatas) => (lineUpDatas = [.. LineUps.Datas]).Count > 0;

    /// <summary>The strategies of the line-up around one synergy.</summary>
    public bool GetGenreInfoById(uint id, out IReadOnlyList<GenreData> listGenreData) =>
        (listGenreData = Strategies.All(static row => row.RaceId, id)).Count > 0;
}
