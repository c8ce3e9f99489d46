namespace Vexmoor.Simulation;

/// <summary>Who a player is and what they wear, as they enter a match.</summary>
public sealed class BattlePlayerData
{
    /// <summary>The player's number in the match, and that of their board.</summary>
    public uint ID;

    public string UserId;
    public string UserName;
    public uint HeadIconId;
    public uint CampId;
    public bool IsComputer;
    public uint ChessPlayerSkinId;
    public uint SceneSkinId;
    public uint AtkEftId = 11501;
    public uint CombineEffectId = 11750;
    public uint Cup;
    public uint Mmr;

    /// <summary>The account's level.</summary>
    public uint Level;

    public uint BubbleId;

    /// <summary>The item worn, by item type.</summary>
    public IDictionary<uint, uint> CurShowItems = new Dictionary<uint, uint>();

    public IList<uint> EmotionList = [];

    public void SetShowItem(ITEMTYPE type, uint id) => CurShowItems[(uint)type] = id;

    public uint GetShowItem(ITEMTYPE type) => CurShowItems.TryGetValue((uint)type, out uint id) ? id : 0;
}
