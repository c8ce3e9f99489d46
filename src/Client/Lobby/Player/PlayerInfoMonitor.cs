namespace Vexmoor.Client;

/// <summary>Keeps a callback on whichever player a cell shows. Set <see cref="Info"/> to null when the cell goes.</summary>
public sealed class PlayerInfoMonitor
{
    public PlayerInfo? Info
    {
        get;
        set
        {
            field?.ChangeCallback -= OnChanged;
            field = value;
            field?.ChangeCallback += OnChanged;
        }
    }

    public Action<PlayerInfo>? Callback { get; set; }

    private void OnChanged(PlayerInfo info) => Callback?.Invoke(info);
}
