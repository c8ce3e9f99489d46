namespace Vexmoor.Simulation;

/// <summary>A finder and its share of the draw.</summary>
public sealed class SortUnitByProb
{
    /// <summary>The chance that it is drawn, as in 30%.</summary>
    [FixedNumber] public long Prob;

    /// <summary>The finder.</summary>
    public SkillTargetFinderRes Finder;

    internal bool HasFinder => Finder?.FinderInstance != null;
}

public sealed class StfSortUnitByProbMeta
{
    /// <summary>The finders with their chances.</summary>
    public SortUnitByProb[] SortUnitByProbs = [];
}

/// <summary>Draws one of several finders; what the shares leave over goes to the first.</summary>
[ResMeta(typeof(StfSortUnitByProbMeta))]
public sealed class StfSortUnitByProb : SkillTargetFinder<StfSortUnitByProbMeta>
{
    protected override Entity? FindResult(Skill s, StfSortUnitByProbMeta meta)
    {
        SortUnitByProb chosen = Choose(meta.SortUnitByProbs, s.BattleArea.Random.NextLong(FixedMath.One));
        return chosen is { HasFinder: true } ? chosen.Finder.FindResult(s) : null;
    }

    protected override bool CheckResultValid(Skill s, StfSortUnitByProbMeta meta, Entity target)
    {
        foreach (SortUnitByProb option in meta.SortUnitByProbs)
        {
            if (option.HasFinder && option.Finder.CheckResultValid(s, target))
            {
                return true;
            }
        }
        return false;
    }

    private static SortUnitByProb? Choose(SortUnitByProb[] options, long draw)
    {
        foreach (SortUnitByProb option in options)
        {
            draw -= option.Prob;
            if (draw < 0)
            {
                return option;
            }
        }
        return options.Length > 0 ? options[0] : null;
    }
}
