namespace Vexmoor.Simulation;

public sealed class StfOtherAreaUnitMeta : UnitFinderMeta;

/// <summary>A random unit of the other board on which the caster's player fights, else of this one.</summary>
/// <remarks>Reading another board is safe only because fighting boards advance in turn, one frame each.</remarks>
[ResMeta(typeof(StfOtherAreaUnitMeta))]
public sealed class StfOtherAreaUnit : SkillTargetFinder<StfOtherAreaUnitMeta>
{
    protected override Entity? FindResult(Skill s, StfOtherAreaUnitMeta meta)
    {
        return (OtherBoard(s) is { } other ? Search(s, meta, other) : null) ?? Search(s, meta, s.BattleArea);
    }

    protected override bool CheckResultValid(Skill s, StfOtherAreaUnitMeta meta, Entity target) => meta.Accepts(s, target);

    private static Entity? Search(Skill s, UnitFinderMeta meta, BattleArea board)
    {
        return StfRandomUnit.Pick(s, meta, board, long.MaxValue, s.BattleArea.Random.NextRandom());
    }

    private static BattleArea? OtherBoard(Skill s)
    {
        if (s.Entity.OwnerPlayer is not { } owner)
        {
            return null;
        }

        foreach (BattlePlayer player in s.BattleArea.Context.PlayerMgr.PlayerList)
        {
            BattleArea board = player.BattleArea;
            if (board != s.BattleArea && (board.Id == owner.ID || board.EnemyId == owner.ID))
            {
                return board;
            }
        }
        return null;
    }
}
