namespace Vexmoor.Client;

/// <summary>The follow list beside the seats of a room.</summary>
public sealed class CityCreateRoomFollowPanle : FollowPanel;
