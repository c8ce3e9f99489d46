namespace Vexmoor.Client;

/// <summary>Marks a screen element that swallows presses, so that the board behind it gets none.</summary>
public sealed class UIInputBlock : Component;
