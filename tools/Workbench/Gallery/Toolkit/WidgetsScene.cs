/*
 * Loads one template of widgets and puts it into a state by acting on the widgets themselves or by
 * posting key events.
 */
namespace Vexmoor.Workbench;

/// <summary>Every widget in its states. All of them can be used.</summary>
public sealed class WidgetsScene : GalleryScene
{
    private Transform _screen = null!;

    public void InUse() => _screen.FindDescendant("Board")!.GetComponent<Dropdown>()!.Open();

    public void Untouched()
    {
    }

    public void Busy()
    {
        foreach (Button button in _screen.FindDescendant("Buttons")!.SceneObject.GetComponentsInChildren<Button>())
        {
            // Only buttons that can be used become busy, so the disabled ones keep showing their
            // own look.
            button.IsBusy = button.Interactable;
        }
    }

    public void KeyboardFocus()
    {
        // The release follows at once, so that the key does not stay held.
        Input.Post(InputEvent.KeyDown(Key.Tab));
        Input.Post(InputEvent.KeyUp(Key.Tab));
    }

    protected internal override void Open() => _screen = Assets.Load<Template>("Gallery/Widgets")!.Instantiate().Transform;
}
