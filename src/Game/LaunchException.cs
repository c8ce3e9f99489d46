namespace Vexmoor.Game;

/// <summary>The game cannot start. The message is for the player, and says what to do.</summary>
internal sealed class LaunchException(string message) : Exception(message);
