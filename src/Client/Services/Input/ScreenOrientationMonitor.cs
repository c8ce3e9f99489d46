/*
 * Compares the screen's orientation in each late update with the one last seen, starting from that
 * at Initialize, and raises the callback once for each difference found.
 */
namespace Vexmoor.Client;

/// <summary>Tells when the screen has turned.</summary>
[AutoCreateSingleton]
public sealed class ScreenOrientationMonitor : MonoSingleton<ScreenOrientationMonitor>, ILateUpdate
{
    private ScreenOrientation _curOrientation;

    public event Action? OrientationChangeCallback;

    public override void Initialize() => _curOrientation = Screen.Orientation;

    public void LateUpdate()
    {
        if (_curOrientation == Screen.Orientation)
        {
            return;
        }

        _curOrientation = Screen.Orientation;
        Guarded.Call(OrientationChangeCallback);
    }
}
