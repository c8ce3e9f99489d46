namespace Vexmoor.Client;

/// <summary>The numbers of the prototype. Times are in seconds.</summary>
public static class BattleParameter
{
    public const float HeroJumpHeight = 3.5f;

    /// <summary>Jumps a second.</summary>
    public const float HeroMoveSpeed = 1.5f;

    /// <summary>The side of the field and the length of the warehouse.</summary>
    public const int ChessDissLenth = 8;

    /// <summary>The rows below this one are the owner's half.</summary>
    public const int ChessDissDivisionLimit = 4;

    public const float BattleReadyTimeLimit = 10, BattleFightTimeLimit = 50, BattleOverTimeLimit = 5;
    public const float FixedStep = 0.02f;
}

public enum BattleRoundState
{
    None,
    Ready,
    Fight,
    Over,
}

public sealed class BattleHeroData
{
    public int curHp = 100;
    public int maxHp = 100;
    public int atk = 10;

    /// <summary>Fixed steps between two blows.</summary>
    public int atkCool = 100;

    public bool IsDead => curHp < 1;
}

/// <summary>Something that belongs to one board.</summary>
public class NetControlTag : Component
{
    public int controlId;
}
