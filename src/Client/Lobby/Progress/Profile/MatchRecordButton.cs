namespace Vexmoor.Client;

/// <summary>Marks an object of a scene as the button for match records. It takes its clicks and does nothing with them.</summary>
public sealed class MatchRecordButton : SceneButton;
