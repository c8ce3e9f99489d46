using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vexmoor.Server;

/// <summary>
/// The built tables: the client's and the server's own. Rows are shared, so never change one. Features add look-ups as extensions.
/// </summary>
public sealed class Tables
{
    private const string ItemPrefix = "item_";

    private readonly Dictionary<Type, IMessage> _tables = [];
    private readonly Dictionary<uint, ItemData> _items;

    /// <param name="read">Gives a table's file by its path; null for that of the content folder.</param>
    /// <exception cref="StartException">A table is missing or damaged.</exception>
    public Tables(string contentFolder, Func<string, byte[]?>? read = null)
    {
        try
        {
            string[] own = Directory.GetFiles(Path.Combine(contentFolder, TableFile.ServerFolder), "*.bin");
            foreach (TableFile file in TableFile.All.Concat(own.Select(TableFile.OfServer).OfType<TableFile>()))
            {
                string path = Path.Combine(contentFolder, file.Path);
                IMessage table = Parse(file, read?.Invoke(file.Path) ?? File.ReadAllBytes(path), path);
                _tables[table.GetType()] = table;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException($"A table cannot be read: {error.Message} Build or install the game again.");
        }

        _items = Get<ItemInfo>().Datas.ToDictionary(item => item.Id);
    }

    public IReadOnlyCollection<IMessage> All => _tables.Values;

    public CommonInfo Common => Get<CommonInfo>();

    public GlobalInfo Global => Get<GlobalInfo>();

    public T Get<T>() where T : IMessage => _tables.TryGetValue(typeof(T), out IMessage? table)
        ? (T)table
        : throw new StartException($"The table {typeof(T).Name.ToLowerInvariant()} is missing. Build or install the game again.");

    /// <summary>Puts another table in the place of the built one, before a server starts with these tables.</summary>
    public void Replace<T>(T table) where T : IMessage => _tables[typeof(T)] = table;

    public ItemData? Item(uint id) => _items.GetValueOrDefault(id);

    /// <summary>By its id, or by its name as tables write it: "candy", "fox".</summary>
    public ItemData? Item(string name) =>
        uint.TryParse(name, out uint id) ? Item(id) : _items.Values.FirstOrDefault(item => item.Name == ItemPrefix + name);

    public ITEMTYPE TypeOf(uint itemId) => Item(itemId)?.Type ?? ITEMTYPE.ITEMTYPE_NULL;

    public CupData CupOf(uint rating) => Get<CupInfo>().Datas.LastOrDefault(cup => cup.Score <= rating) ?? Get<CupInfo>().Datas[0];

    public ModeData? ModeOf(PVPMODE mode) => Get<ModeInfo>().Datas.FirstOrDefault(row => row.Mode == mode);

    public MeleeData WeeklyGameOf(uint week) => Get<MeleeInfo>().Datas[(int)((week - 1) % Get<MeleeInfo>().Datas.Count)];

    /// <summary>The avatar that a skin, action, picture or voice belongs to; null for any other item.</summary>
    public ChessPlayerData? AvatarOf(uint itemId) => Get<ChessPlayerInfo>().Datas.FirstOrDefault(avatar =>
        avatar.Skins.Concat(avatar.Actions).Concat(avatar.Pictures).Concat(avatar.Voices).Contains(itemId));

    /// <summary>Whether one of the tables has an equal row.</summary>
    public bool Contains(IMessage row) => _tables.Values.Any(table => table.Descriptor.Fields.InFieldNumberOrder().Any(field =>
        field is { IsRepeated: true, IsMap: false, FieldType: FieldType.Message } && field.MessageType == row.Descriptor
        && ((IList)field.Accessor.GetValue(table)).Contains(row)));

    private static IMessage Parse(TableFile file, byte[] bytes, string path)
    {
        try
        {
            return file.Parser.ParseFrom(bytes);
        }
        catch (InvalidProtocolBufferException)
        {
            throw new StartException($"{path} is damaged. Build or install the game again.");
        }
    }
}
