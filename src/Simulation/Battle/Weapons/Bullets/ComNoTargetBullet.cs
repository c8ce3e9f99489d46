namespace Vexmoor.Simulation;

/// <summary>A bullet that stays where it is until something makes it explode.</summary>
public sealed class ComNoTargetBullet : ComBullet;
