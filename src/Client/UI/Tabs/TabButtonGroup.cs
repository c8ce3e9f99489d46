namespace Vexmoor.Client;

/// <summary>A row or column of tabs.</summary>
public sealed class TabButtonGroup : TabGroup<TabButton>;
