namespace Vexmoor.Engine;

/// <summary>Children from top to bottom.</summary>
public sealed class VerticalLayout() : LinearLayout(along: 1);
