namespace Vexmoor.Client;

/// <summary>Shows how well the line to the battle server does, and has the battery shown.</summary>
[NeedsRect]
public sealed class UIWifiStatus : Component
{
    private const int FairDelayMs = 80;
    private const int PoorDelayMs = 150;
    private const float LowBattery = 0.2f;

    /// <summary>The marks of no line, a poor one and a fair one; each covers those after it.</summary>
    public SceneObject[] icons = [];
    public SceneObject XIcon = null!;
    public UIPowerStatus PowerStatus = null!;

    /// <summary>A mark that was shown stays until the line is good again, so that it does not flicker.</summary>
    public void ShowLine(bool isOnline, float delayMs)
    {
        XIcon.SetActive(!isOnline);
        if (!isOnline || delayMs < FairDelayMs)
        {
            icons.SetActive(!isOnline);
            return;
        }

        icons[0].SetActive(false);
        icons[1].SetActive(icons[1].ActiveSelf || delayMs >= PoorDelayMs);
        icons[2].SetActive(true);
    }

    protected override void OnStart() => InvokeRepeating(Tick, 0, 0.5f);

    private void Tick()
    {
        float battery = Device.BatteryLevel;
        PowerStatus.SetPowerProgress(battery);
        PowerStatus.SetPowerState(battery <= LowBattery);
        PowerStatus.SetIsCharging(Device.IsCharging);
        if (BattleStuff.BattleContext is { IsNetworkMatch: true } && BattleConnector.HasInstance)
        {
            TcpNetwork line = BattleConnector.Instance.Network;
            ShowLine(line.State == NetworkState.Active && !BattleConnector.IsStalled, line.DelayMs);
        }
    }
}
