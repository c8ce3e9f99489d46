namespace Vexmoor.Simulation;

/// <summary>Does nothing; it only gives a card a skill to show.</summary>
public sealed class SkillEmpty : PassiveSkill;
