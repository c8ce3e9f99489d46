namespace Vexmoor.Simulation;

/// <summary>A unit kind that is bought and placed as a card.</summary>
public sealed class ResMetaChessmanUnit : ResMetaUnit
{
    public uint Quality;
    [ResId(typeof(IdentityRes))] public uint[] Identities = [];
    public ChessmanTag[] Tags = [];
    public int BuyPrice = 1;

    /// <summary>The sell price before the mode's adjustments.</summary>
    public int SelfPrice = 1;

    /// <summary>The share of the beaten player's health that this piece takes when it survives.</summary>
    [FixedNumber] public long PlayerDecHpRadio;

    public int PlayerDecHp = 1;
    public JumpMethod JumpMethod;

    /// <summary>The piece's worth to bots.</summary>
    public int Value = 1;

    /// <summary>The row in which bots like to place it.</summary>
    public int AiRowPos;

    public string GetChessmanTag() => string.Join(
        BattleServices.Texts.GetText("ChessmanTag_Separator"), Tags.Select(tag => BattleServices.Texts.GetText($"ChessmanTag_{(int)tag}")));

    public uint GetRgbaByQuality() => Quality switch
    {
        1 => 0xAAE6EDFF,
        2 => 0x566DFFFF,
        3 => 0xE504DCFF,
        4 => 0xFF9600FF,
        _ => 0xD2D2D2FF,
    };
}

public enum JumpMethod
{
    Normal,
    Assassin,
}

public enum ChessmanTag
{
    Tag0,
    Tag1,
    Tag2,
    Tag3,
    Tag4,
    Tag5,
    Tag6,
    Tag7,
    Tag8,
    Tag9,
    Tag10,
}
