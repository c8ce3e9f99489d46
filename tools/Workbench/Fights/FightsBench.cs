namespace Vexmoor.Workbench;

/// <summary>Fights as the game has them: skills, synergies, and a piece of equipment each.</summary>
public sealed class FightsBench : BoardBench
{
    public override string Name => "fights";

    public override string Summary => "a frame of a fight with skills, synergies and equipment";

    protected override bool Equipped => true;

    protected override string[] Aims => ["< 60", "< 120"];
}
