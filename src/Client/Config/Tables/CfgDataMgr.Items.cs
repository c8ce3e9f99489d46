namespace Vexmoor.Client;

// Items, what they do, and the avatars they belong to.
public sealed partial class CfgDataMgr
{
    private static readonly PbResListHolder<ItemInfo, ItemData> Items = new(Folder + "iteminfo", table => table.Datas);
    private static readonly PbResListHolder<PropInfo, PropData> Props = new(Folder + "propinfo", table => table.Datas);
    private static readonly PbResListHolder<MultiConfigInfo, MultiConfigData> Uses = new(Folder + "multiconfiginfo", table => table.Datas);
    private static readonly PbResListHolder<ChessPlayerInfo, ChessPlayerData> Avatars =
        new(Folder + "chessplayerinfo", table => table.Datas);

    /// <summary>How many items of a type may be in use.</summary>
    public static MultiConfigData? GetGoodsCfgData(ITEMTYPE tp) => Uses.First(static row => row.Type, tp);

    public static bool IsOnlySingleUsing(ITEMTYPE tp) => GetGoodsCfgData(tp) is null or { MaxSetCount: 1 };

    public ItemData? GetItemBaseData(uint id) => FindItem(id);

    public ITEMTYPE GetItemType(uint id) => FindItem(id)?.Type ?? default;

    /// <summary>Null, never empty, for a type without items.</summary>
    public IReadOnlyList<ItemData>? GetItemBaseDatasByType(ITEMTYPE type) =>
        Items.All(static row => row.Type, type) is { Count: > 0 } rows ? rows : null;

    /// <summary>The type's first item, or 0.</summary>
    public uint GetItemIdByType(ITEMTYPE tp) => GetItemBaseDatasByType(tp)?[0].Id ?? 0;

    public PropData? GetPropInfoCfgInfo(uint id) => Props.First(static row => row.Id, id);

    /// <summary>For how many seconds a card works.</summary>
    public long GetPropEffectIndate(uint id) => GetPropInfoCfgInfo(id)?.EffectIndate ?? 0;

    /// <summary>The avatar that a skin, action, picture or voice belongs to, or 0.</summary>
    public uint GetGoodsParentId(uint id) => Avatars.Index(static table => OwnersOfItems(table)).GetValueOrDefault(id);

    public ChessPlayerData? GetGoodsRelationData(uint id) => Avatars.First(static row => row.Id, id);

    public List<ChessPlayerData> GetAllChessPlayerBaseDatas() => [.. Avatars.Datas];

    private static ItemData? FindItem(uint id) => Items.First(static row => row.Id, id);

    private static Dictionary<uint, uint> OwnersOfItems(ChessPlayerInfo table)
    {
        Dictionary<uint, uint> owners = [];
        foreach (ChessPlayerData avatar in table.Datas)
        {
            foreach (uint item in (uint[])[.. avatar.Actions, .. avatar.Pictures, .. avatar.Skins, .. avatar.Voices])
            {
                owners[item] = avatar.Id;
            }
        }
        return owners;
    }
}
