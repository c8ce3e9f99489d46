namespace Vexmoor.Engine;

/// <summary>
/// Decides who has the keyboard: in the window in front the text field that had it last, else the first one, until Tab walks on to another
/// control. While nobody has it, Enter presses the main button.
/// </summary>
public static class Keyboard
{
    /// <summary>Controls whose middles are this close in height stand in one row.</summary>
    private const float RowHeight = 24;

    private static int _uses;

    public static Selectable? Owner { get; private set; }

    /// <summary>The player goes on with this control, or with none, and has finished the one before.</summary>
    public static void GiveTo(Selectable? control)
    {
        Selectable? left = Owner;
        if (control == left || control is { IsActiveAndEnabled: false })
        {
            return;
        }

        Move(control);
        if (left is InputField field)
        {
            field.OnEndEdit.Raise(field.Value);
        }
    }

    internal static void Update()
    {
        Settle();
        for (int i = 0; i < Input.Strokes.Length; i++)
        {
            Take(Input.Strokes[i]);
            Settle();
        }

        Input.TypingArea = (Owner as InputField)?.ScreenArea;
        FocusRing.Surround(Owner);
    }

    internal static void OnPress(SceneObject? hit)
    {
        FocusRing.End();
        hit?.GetComponentInParent<Selectable>()?.LastUse = ++_uses;
        if (Owner is not null && hit?.Transform.IsChildOf(Owner.Transform) != true)
        {
            GiveTo(null);
        }
    }

    internal static void PressMainButton() => Reachable().FirstOrDefault(control => control is Button { IsDefault: true })?.Submit();

    private static void Take(KeyStroke stroke)
    {
        bool isPress = stroke.Key is Key.Enter or Key.Space or Key.Escape;
        if (isPress && stroke.IsRepeat)
        {
            return;
        }

        if (stroke.Key == Key.Tab)
        {
            Walk(stroke.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        }
        else if (Owner is null && stroke.Key == Key.Enter)
        {
            PressMainButton();
        }
        else if (Owner is not null && (!isPress || ControlReach.Of(Owner) == Reach.Free))
        {
            Owner.Take(stroke);
        }
    }

    /// <summary>Goes on to the next control in the order of reading, from the one that was used last.</summary>
    private static void Walk(int direction)
    {
        // An open drop-down closes first, as its list covers the others.
        GiveTo(null);
        List<Selectable> controls = [.. Reachable().OrderBy(ReadingPlace)];
        if (controls.Count == 0)
        {
            return;
        }

        int last = controls.IndexOf(controls.MaxBy(control => control.LastUse)!);
        FocusRing.Begin();
        GiveTo(controls[controls[last].LastUse == 0 ? 0 : (last + direction + controls.Count) % controls.Count]);
    }

    /// <summary>
    /// Who is covered or switched off loses the keyboard. A text field has finished nothing by that, and gets it back; no button does, as
    /// the next Enter would press what nobody has chosen. Behind a lock the player types on.
    /// </summary>
    private static void Settle()
    {
        if (Owner is not null && (!MayHave(Owner) || ControlReach.Of(Owner) == Reach.Covered))
        {
            Move(null);
        }

        if (Owner is null && Input.HasKeyboard && FindNext() is { } next)
        {
            Move(next);
        }
    }

    private static void Move(Selectable? next)
    {
        SceneObject? left = Owner?.SceneObject;
        Owner = next;
        next?.LastUse = ++_uses;

        // What the input method has begun was for the one before.
        Input.TypingArea = null;
        Handlers.Send<IDeselectHandler>(left, EventSystem.Mouse, static (handler, e) => handler.OnDeselect(e));
        Handlers.Send<ISelectHandler>(next?.SceneObject, EventSystem.Mouse, static (handler, e) => handler.OnSelect(e));
    }

    private static Selectable? FindNext()
    {
        Selectable? next = null;
        for (int i = 0; i < Selectable.All.Count; i++)
        {
            Selectable control = Selectable.All[i];
            if (control.WantsKeyboard && MayHave(control) && (next is null || IsBefore(control, next))
                && ControlReach.Of(control) != Reach.Covered)
            {
                next = control;
            }
        }

        return next;
    }

    private static bool MayHave(Selectable control) =>
        (control.WantsKeyboard || FocusRing.IsWalking) && control.TakesKeyboard && control.IsInteractable;

    private static bool IsBefore(Selectable a, Selectable b) =>
        a.LastUse != b.LastUse ? a.LastUse > b.LastUse : ReadingPlace(a).CompareTo(ReadingPlace(b)) < 0;

    private static (float Row, float Column) ReadingPlace(Selectable control) =>
        (MathF.Round(-control.Transform.Position.Y / RowHeight), control.Transform.Position.X);

    private static IEnumerable<Selectable> Reachable() =>
        Selectable.All.Where(control => control.TakesKeyboard && control.IsInteractable && ControlReach.IsClickable(control));
}
