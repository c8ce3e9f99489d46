namespace Vexmoor.Core.RizIde;

/// <summary>Describes a damping that depends on the direction of motion.</summary>
public readonly record struct TensorDampingControllerDef(Mat2d T, long maxTimestep);
