namespace Vexmoor.Client;

/// <summary>One player's end of a match. It holds no standings, so <see cref="BattleEndState"/> leaves the match at once with it.</summary>
public sealed record PlayerResultData(int Frame, int Index, CSDTPvpPlayerStat State);
