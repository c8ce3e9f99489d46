namespace Vexmoor.Engine;

/// <summary>Children from left to right.</summary>
public sealed class HorizontalLayout() : LinearLayout(along: 0);
