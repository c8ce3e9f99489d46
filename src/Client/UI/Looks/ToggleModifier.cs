/*
 * Mirrors a toggle's value onto sprites, colours and objects. OnCreate finds the toggle,
 * subscribes and applies the present state once. Later changes come through OnToggleChange to
 * Refresh, which reads the toggle anew, and OnDestroy unsubscribes.
 */
namespace Vexmoor.Client;

/// <summary>Changes any number of sprites, colours and objects with a toggle.</summary>
public sealed class ToggleModifier : Component
{
    /// <summary>By default the one on the same object.</summary>
    public Toggle? Toggle;

    public SpriteChangeInfo[] Sprites = [];
    public ColorChangeInfo[] Colors = [];
    public SceneObject?[] OnNodes = [];
    public SceneObject?[] OffNodes = [];

    public void Refresh()
    {
        if (Toggle is not { Value: var isOn })
        {
            return;
        }

        foreach (SpriteChangeInfo change in Sprites)
        {
            change.Img?.Sprite = isOn ? change.On : change.Off;
        }

        foreach (ColorChangeInfo change in Colors)
        {
            change.Graphic?.Color = isOn ? change.On : change.Off;
        }

        OnNodes.SetActive(isOn);
        OffNodes.SetActive(!isOn);
    }

    protected override void OnCreate()
    {
        (Toggle ??= GetComponent<Toggle>())?.OnValueChanged.Add(OnToggleChange);
        Refresh();
    }

    protected override void OnDestroy() => Toggle?.OnValueChanged.Remove(OnToggleChange);

    /// <summary>
    /// The argument goes unused because Refresh reads Toggle.Value, which must therefore hold the
    /// new value by the time the event is raised.
    /// </summary>
    private void OnToggleChange(bool value) => Refresh();

    public sealed class SpriteChangeInfo
    {
        public Image? Img;
        public Sprite? On;
        public Sprite? Off;
    }

    public sealed class ColorChangeInfo
    {
        public Graphic? Graphic;
        public Color On = Color.White;
        /// <summary>
        /// Clear is transparent, so an entry that leaves this unset hides its graphic while the
        /// toggle is off.
        /// </summary>
        public Color Off = Color.Clear;
    }
}
