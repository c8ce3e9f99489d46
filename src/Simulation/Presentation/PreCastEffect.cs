namespace Vexmoor.Simulation;

/// <summary>Names the picture and the sound of a skill's wind-up for the board's view that shows them; 0 for none.</summary>
public readonly record struct PreCastEffect(int Picture, uint Sound);
