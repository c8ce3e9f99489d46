/*
 * Brings a moor, a screen template and a running hare together to exercise the services. Open
 * loads the screen, hands the hare's Walker to the panel, and lets one GestureList watch both the
 * pad and the hare. Store calls the host, whose messages Print writes to the debug log until Close
 * unsubscribes.
 */
namespace Vexmoor.Workbench;

/// <summary>
/// The services at work: the language switched live, things loaded by key, music and a moving sound, and what the pointer does.
/// </summary>
public sealed class ServicesScene : GalleryScene
{
    protected internal override float SettleSeconds => 0.3f;

    public void Page()
    {
    }

    public void ScreenLog()
    {
        for (int line = 1; line <= 30; line++)
        {
            DebugLogger.PrintFormat(line % 5 == 0 ? Theme.Color("lantern") : Color.White, "Line {0} of the log on the screen", line);
        }
    }

    public void Store()
    {
        // Removing first leaves a single subscription however often Store runs, so a message is
        // not printed twice.
        AppUtil.Host.Message -= Print;
        AppUtil.Host.Message += Print;
        AppUtil.Host.Call("doPay", """{"product_name":"60 donuts"}""");
    }

    protected internal override void Open()
    {
        StageProps.ShowPlace("moor");
        Transform screen = Assets.Load<Template>("Gallery/Services")!.Instantiate().Transform;
        Walker walker = ResourceManagerExt.LoadAndInstantiate("Model/Hare")!.AddComponent<Walker>();
        screen.SceneObject.AddComponent<ServicesPanel>().Walker = walker;
        GestureList gestures = screen.FindDescendant("Gestures")!.SceneObject.AddComponent<GestureList>();
        gestures.Watch(screen.FindDescendant("Pad")!.SceneObject, "Pad", InputListenerManager.PriorityType.UI);
        gestures.Watch(walker.SceneObject, "Hare", InputListenerManager.PriorityType.SceneObj);
    }

    protected internal override void Close() => AppUtil.Host.Message -= Print;

    private static void Print(string message, string text) => DebugLogger.Print($"{message} {text}");
}
