namespace Vexmoor.Simulation;

/// <summary>A unit kind that is bought and placed as a card.</summary>
public sealed class ResMetaChessmanUnit : ResMetaUnit
{
    /// <summary>From 0, plain, to 4, fabled. It decides how often the stall offers the piece and how many copies there are.</summary>
    public uint Quality;

    /// <summary>Its synergies: races and professions.</summary>
    [ResId(typeof(IdentityRes))] public uint[] Identities = [];

    /// <summary>
    /// Keywords that players read beside its name: Tag0 front row, Tag1 middle, Tag2 back row, Tag3 shield, Tag4 attacker, Tag5 caster,
    /// Tag6 healer, Tag7 leaper, Tag8 summoner, Tag9 stunner, Tag10 helper.
    /// </summary>
    public ChessmanTag[] Tags = [];

    /// <summary>What it costs at the stall, in gold.</summary>
    public int BuyPrice = 1;

    /// <summary>The sell price before the mode's adjustments.</summary>
    public int SelfPrice = 1;

    /// <summary>The share of the beaten player's health that this piece takes when it survives.</summary>
    [FixedNumber] public long PlayerDecHpRadio;

    /// <summary>The health that it takes from the beaten player besides that share, in points.</summary>
    public int PlayerDecHp = 1;

    /// <summary>How it gets to its enemies.</summary>
    public JumpMethod JumpMethod;

    /// <summary>The piece's worth to bots.</summary>
    public int Value = 1;

    /// <summary>The row in which bots like to place it, from 0 on.</summary>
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

/// <summary>How a piece gets to its enemies.</summary>
public enum JumpMethod
{
    /// <summary>Cell by cell toward the nearest one.</summary>
    Normal,

    /// <summary>In one leap behind their lines.</summary>
    Assassin,
}

/// <summary>Keywords. Their texts are ChessmanTag_0 and so on.</summary>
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
