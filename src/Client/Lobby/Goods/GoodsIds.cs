namespace Vexmoor.Client;

/// <summary>Names one entry of the bag. Stackable items and the first copy of any other item have instance 0.</summary>
public readonly record struct GoodsIds(uint Id, uint InstanceId = 0);
