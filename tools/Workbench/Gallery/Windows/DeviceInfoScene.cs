/*
 * Shows the device information window straight from its template, with no values set here.
 */
namespace Vexmoor.Workbench;

public sealed class DeviceInfoScene : WindowScene
{
    public void ThisMachine() => Assets.Load<Template>("UI/DeviceInfo")!.Instantiate();
}
