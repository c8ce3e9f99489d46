namespace Vexmoor.Client;

/// <summary>Marks an opaque picture that fills the screen. While it is active, figures in the windows behind it are not drawn.</summary>
public sealed class ScreenCover : Component
{
    private static readonly List<ScreenCover> Active = [];

    public static bool Hides(Transform node)
    {
        foreach (ScreenCover cover in Active)
        {
            if (Canvas.RootOf(cover.Transform)?.SortingOrder > Canvas.RootOf(node)?.SortingOrder)
            {
                return true;
            }
        }

        return false;
    }

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);
}
