namespace Vexmoor.Engine;

/// <summary>A component of the toolkit: its object is a rectangle.</summary>
[NeedsRect]
public abstract class UIComponent : Component;
