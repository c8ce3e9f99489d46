namespace Vexmoor.Engine;

/// <summary>Using controls without a pointer: Tab walks them in the order of reading, a ring shows where it is, Enter presses.</summary>
internal static class KeyboardFocus
{
    /// <summary>Controls whose middles are this close in height stand in one row.</summary>
    private const float RowHeight = 24;

    private static RectTransform? _ring;

    /// <summary>The player walks the controls with Tab.</summary>
    public static bool IsShown => _ring is { IsAlive: true, SceneObject.ActiveSelf: true };

    public static void HideRing() => _ring.IfAlive()?.SceneObject.SetActive(false);

    public static void PressMainButton() => Reachable().FirstOrDefault(control => control is Button { IsDefault: true })?.Submit();

    /// <summary>What a popup covers cannot be reached by keys either.</summary>
    public static bool IsReachable(RectTransform control) =>
        UIRaycast.First(control.LocalToScreen(control.Rect.Center))?.IsChildOf(control) == true;

    public static void Update()
    {
        for (int i = 0; i < Input.Strokes.Length; i++)
        {
            Take(Input.Strokes[i]);
        }

        if (!IsShown)
        {
            return;
        }

        if (EventSystem.Selected?.Transform is RectTransform focused && IsReachable(focused))
        {
            Rect bounds = focused.BoundsIn(_ring!.Parent!);
            (_ring.AnchoredPosition, _ring.SizeDelta) = (bounds.Center, bounds.Size);
            return;
        }

        HideRing();
    }

    private static void Take(KeyStroke stroke)
    {
        Selectable? focused = EventSystem.Selected?.GetComponent<Selectable>();
        if (stroke.Key == Key.Tab)
        {
            Dropdown.Opened?.Close();
            MoveOn(focused, stroke.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
            return;
        }

        if (Dropdown.Opened is { } dropdown)
        {
            dropdown.Take(stroke.Key);
            return;
        }

        if (focused is InputField { IsEditing: true } field)
        {
            field.Take(stroke);
            return;
        }

        focused = IsShown && focused is { IsInteractable: true } ? focused : null;
        switch (stroke.Key)
        {
            case Key.Enter when focused is null && Input.WentDown(Key.Enter):
                PressMainButton();
                break;
            case Key.Enter or Key.Space when Input.WentDown(stroke.Key):
                focused?.Submit();
                break;
            case Key.Left or Key.Down or Key.Right or Key.Up:
                focused?.Step(stroke.Key is Key.Right or Key.Up ? 1 : -1);
                break;
        }
    }

    private static void MoveOn(Selectable? from, int direction)
    {
        List<Selectable> controls = [.. Reachable().OrderBy(control => ReadingPlace(control.Transform.Position))];
        if (controls.Count == 0)
        {
            return;
        }

        int index = from is null ? -1 : controls.IndexOf(from);
        EventSystem.Select(controls[index < 0 ? 0 : (index + direction + controls.Count) % controls.Count].SceneObject);
        (_ring = _ring.IfAlive() ?? CreateRing()).SceneObject.SetActive(true);
    }

    private static (float Row, float Column) ReadingPlace(Vector3 position) => (MathF.Round(-position.Y / RowHeight), position.X);

    private static IEnumerable<Selectable> Reachable() =>
        Selectable.All.Where(control => control.TakesKeyboard && control.IsInteractable && IsReachable(control.RectTransform));

    private static RectTransform CreateRing()
    {
        Canvas canvas = SceneObject.CreateRect("KeyboardFocus").AddComponent<Canvas>();
        canvas.SortingLayer = SortingLayers.UI;
        canvas.SortingOrder = int.MaxValue;
        canvas.ReceivesPointer = false;
        Image ring = SceneObject.CreateRect("Ring", canvas.Transform).AddComponent<Image>();
        ring.Sprite = Assets.Load<Sprite>("focus");
        return ring.RectTransform;
    }
}
