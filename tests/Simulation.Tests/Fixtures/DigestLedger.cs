namespace Vexmoor.Simulation.Tests;

/// <summary>
/// Notes the digests of every frame of a match and of its boards, and holds each later run of the same match against them.
/// </summary>
public sealed class DigestLedger
{
    private const uint WholeMatch = 0;

    private readonly Dictionary<(uint Board, int Frame), ulong> _digests = [];
    private string _firstDifference;
    private int _compared;

    public void Watch(BattleContext context)
    {
        context.FrameActionCallback += () => Note(WholeMatch, context.FrameSynchr.CurrentFrame, StateDigest.OfMatch(context));
        foreach (BattleArea area in context.BattleAreaList)
        {
            area.AfterEachFrame(() => Note(area.Id, area.CurrentFrame, StateDigest.OfBoard(area)));
        }
    }

    /// <summary>Fails on any difference, and when less than one whole run was compared.</summary>
    public void AssertRunsAgree()
    {
        Assert.Null(_firstDifference);
        Assert.InRange(_digests.Count, 500, _compared);
    }

    private void Note(uint board, int frame, ulong digest)
    {
        if (_digests.TryAdd((board, frame), digest))
        {
            return;
        }

        _compared++;
        if (_digests[(board, frame)] != digest)
        {
            _firstDifference ??= $"{(board == WholeMatch ? "The match" : $"Board {board}")} differs in frame {frame}.";
        }
    }
}
