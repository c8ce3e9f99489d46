namespace Vexmoor.Client;

/// <summary>A sub-tab that is only a label.</summary>
public sealed class TabButtonTextChildItem : TabButtonChildItem;
