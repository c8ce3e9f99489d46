namespace Vexmoor.Client;

/// <summary>Hears who the local player is.</summary>
public interface IHostPlayerMonitor
{
    void OnInitHostPlayer(BattlePlayer player);

    void OnUninitHostPlayer(BattlePlayer player);
}

/// <summary>Hears which player is watched.</summary>
public interface ILockPlayerMonitor
{
    void OnLockPlayer(BattlePlayer player);

    void OnUnlockPlayer(BattlePlayer player);
}

/// <summary>Hears which board is shown. While the match catches up, none is.</summary>
public interface ILockAreaMonitor
{
    /// <summary><paramref name="lastArea"/> is the board of the player who was watched before.</summary>
    void OnLockArea(BattleArea area, BattleArea? lastArea);

    void OnUnlockArea(BattleArea area, BattleArea? targetArea);
}

/// <summary>Hears of the watched player and of the board.</summary>
public interface IBattleLockMonitor : ILockPlayerMonitor, ILockAreaMonitor;
