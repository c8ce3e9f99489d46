/*
 * Keeps a set of registered huds and hands each the camera's transform to turn by. That happens
 * when a hud is added, when CameraNode gets a different transform and on RefreshHudDir; code that
 * moves the same camera must call the latter itself.
 */
namespace Vexmoor.Client;

/// <summary>Turns all shown bars and floating texts when the battle camera has moved.</summary>
public static class HudManager
{
    private static readonly HashSet<IHud> Huds = [];

    public static Transform? CameraNode
    {
        get => field.IfAlive();
        set
        {
            if (value == field)
            {
                return;
            }

            field = value;
            RefreshHudDir();
        }
    }

    public static void Add(IHud hud)
    {
        Huds.Add(hud);
        if (CameraNode is { } camera)
        {
            hud.RefreshDirection(camera);
        }
    }

    public static void Remove(IHud hud) => Huds.Remove(hud);

    public static void RefreshHudDir()
    {
        if (CameraNode is not { } camera)
        {
            return;
        }

        foreach (IHud hud in Huds)
        {
            hud.RefreshDirection(camera);
        }
    }
}
