namespace Vexmoor.Engine.Tests;

/// <summary>Stands in for the game's click sound, which the widget templates carry.</summary>
public sealed class ClickAudio : Component;
