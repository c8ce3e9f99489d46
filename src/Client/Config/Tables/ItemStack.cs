namespace Vexmoor.Client;

/// <summary>An award whose item has been looked up.</summary>
public readonly record struct ItemStack(ItemData Item, uint Count);
