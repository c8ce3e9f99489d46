/*
 * Turns key strokes and pointer moves into edits of one text, and shows the result. The editor
 * owns the text, caret and selection; the label only gets a copy, which may also hold dots or a
 * composition. Take passes a stroke to Edit, then calls Show, and raises the change event last, so
 * that listeners find the label up to date. LateUpdate catches what arrives without a stroke: a
 * new composition, and the gain or loss of the keyboard.
 */
namespace Vexmoor.Engine;

public enum InputContent
{
    Line,

    /// <summary>Wraps, and Enter breaks the line.</summary>
    Paragraphs,

    Digits,
    Password,
}

/// <summary>
/// A text that the player edits, with caret, selection, clipboard and the system's input method. It needs no click for that:
/// see <see cref="Keyboard"/>.
/// </summary>
public class InputField : Selectable, IDragHandler, ILateUpdate
{
    /// <summary>
    /// The share of the limit at which the counter appears: with a limit of 20, from 16 characters
    /// on.
    /// </summary>
    private const float CounterFrom = 0.8f;

    /// <summary>Shows the text. It scrolls to the caret, so it stands inside a mask.</summary>
    public Text? Label;

    /// <summary>Shown while the field is empty.</summary>
    public Text? Placeholder;

    /// <summary>Shows the length once it nears the limit.</summary>
    public Text? Counter;

    /// <summary>In UTF-16 units; 0 is no limit.</summary>
    public int CharacterLimit;

    public InputContent Content;
    public bool ReadOnly;
    public bool HasError;

    private readonly TextEditor _editor = new();
    private readonly FieldCaret _caret = new();
    /// <summary>
    /// What the input method is still composing. It is shown at the caret but is not part of Value.
    /// </summary>
    private string _composition = "";

    /// <summary>For every change, also one made by code or by a listener of this event.</summary>
    public Signal<string> OnValueChanged { get; } = new();

    /// <summary>The player has finished the text: by Enter, by going on elsewhere or by closing it.</summary>
    public Signal<string> OnEndEdit { get; } = new();

    /// <summary>Enter was pressed; raised after <see cref="OnEndEdit"/>. Without a listener, Enter presses the window's main button.</summary>
    public Signal<string> OnSubmit { get; } = new();

    public string Value
    {
        get => _editor.Value;
        set
        {
            // Compared after filtering and cutting, so setting "12a" on a digits field that holds
            // "12" raises nothing.
            string before = Value;
            SetSilently(value);
            RaiseIfChanged(before);
        }
    }

    public bool HasSelection => _editor.Start < _editor.End;

    internal Rect ScreenArea =>
        Rect.FromMinMax(RectTransform.LocalToScreen(RectTransform.Rect.Min), RectTransform.LocalToScreen(RectTransform.Rect.Max));

    internal override bool WantsKeyboard => true;

    protected internal override bool TakesKeyboard => !ReadOnly;

    /// <summary>
    /// A disabled field hides its error, and an error hides the focus.
    /// </summary>
    protected override SpriteState State =>
        !Interactable ? SpriteState.Disabled : HasError ? SpriteState.Error : HasKeyboard ? SpriteState.Focus : SpriteState.Normal;

    private bool CanEdit => IsInteractable && !ReadOnly;

    public void SetSilently(string value)
    {
        // Filters before cutting, so that refused characters use up none of the limit: "1a234"
        // with digits and a limit of 3 is cut from "1234", not from "1a23".
        value = Allowed(value ?? "");
        value = CharacterLimit > 0 ? TextEditor.Cut(value, CharacterLimit) : value;
        if (value != Value)
        {
            _editor.Set(value);
            Show();
        }
    }

    /// <summary>What is typed next takes the text's place.</summary>
    public void SelectAll()
    {
        _editor.SelectAll();
        Show();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        MoveCaret(pointer, selects: false);
        if (CanEdit)
        {
            Keyboard.GiveTo(this);
        }
    }

    public void OnDrag(PointerEvent pointer) => MoveCaret(pointer, selects: true);

    public void LateUpdate()
    {
        // Without the keyboard the composition counts as empty, so it vanishes from the label when
        // the focus goes.
        bool isComposed = Setting.Change(ref _composition, HasKeyboard ? Input.Composition : "");
        if (isComposed || _caret.IsShown != HasKeyboard)
        {
            Show();
        }

        _caret.Blink();
    }

    protected internal override void Take(KeyStroke stroke)
    {
        // In a field of paragraphs Enter goes on to Edit instead, and becomes a line break.
        if (stroke.Key == Key.Enter && Content != InputContent.Paragraphs)
        {
            Keyboard.GiveTo(null);
            if (OnSubmit.HasListeners)
            {
                OnSubmit.Raise(Value);
            }
            else
            {
                Keyboard.PressMainButton();
            }

            return;
        }

        string before = Value;
        // Shift is masked out first, so Control with Shift still counts as Control, while Control
        // with Alt does not.
        Edit(stroke.Key, stroke.Text, stroke.Modifiers.HasFlag(KeyModifiers.Shift),
            (stroke.Modifiers & ~KeyModifiers.Shift) == KeyModifiers.Control);
        // Read again before Show, which would otherwise insert the composition of the last
        // LateUpdate beside text that this stroke has just committed.
        _composition = Input.Composition;
        Show();
        if (Value != before)
        {
            ReportUse();
        }

        RaiseIfChanged(before);
    }

    protected override void OnCreate()
    {
        if (Label is not null)
        {
            (Label.RichText, Label.Wrap, Label.FillsLines) = (false, Content == InputContent.Paragraphs, true);
            _caret.Attach(Label);
        }

        Show();
    }

    private void Edit(Key key, string typed, bool shift, bool control)
    {
        switch (key)
        {
            // The condition on Control belongs to V alone; a stroke with Key.None brings its typed
            // text. Keys that match no case change nothing.
            case Key.None or Key.Enter:
            case Key.V when control:
                Insert(key == Key.V ? Clipboard.Text : key == Key.Enter ? "\n" : typed);
                break;
            case Key.Backspace or Key.Delete:
                _editor.Delete(key == Key.Delete ? 1 : -1, byWord: control);
                break;
            case Key.Left or Key.Right:
                _editor.Step(key == Key.Right ? 1 : -1, byWord: control, shift);
                break;
            case Key.Home or Key.End:
                _editor.MoveTo(key == Key.End ? Value.Length : 0, shift);
                break;
            case Key.Up or Key.Down when Content == InputContent.Paragraphs:
                _editor.MoveTo(_caret.InNextLine(key == Key.Down ? 1 : -1), shift);
                break;
            case Key.A when control:
                _editor.SelectAll();
                break;
            // A password is neither copied nor cut, and an empty selection leaves the clipboard as
            // it is.
            case Key.C or Key.X when control && Content != InputContent.Password && _editor.Selection.Length > 0:
                Clipboard.Text = _editor.Selection;
                if (key == Key.X)
                {
                    // Replaces the selection with nothing. The field's own Insert would ignore an
                    // empty text.
                    _editor.Insert("", 0);
                }

                break;
        }
    }

    private void Insert(string text)
    {
        // When nothing allowed is left, the editor is not called, so pasting letters over selected
        // digits keeps the digits.
        if (Allowed(text) is { Length: > 0 } allowed)
        {
            _editor.Insert(allowed, CharacterLimit);
        }
    }

    private string Allowed(string text) => text.All(IsAllowed) ? text : string.Concat(text.Where(IsAllowed));

    /// <summary>
    /// Control characters are dropped, save for line breaks in paragraphs: a pasted "a\r\nb"
    /// becomes "a\nb" there and "ab" in a single line.
    /// </summary>
    private bool IsAllowed(char c) =>
        Content == InputContent.Digits ? char.IsAsciiDigit(c) : !char.IsControl(c) || (c == '\n' && Content == InputContent.Paragraphs);

    private void RaiseIfChanged(string before)
    {
        if (Value != before && IsCreated)
        {
            OnValueChanged.Raise(Value);
        }
    }

    private void MoveCaret(PointerEvent pointer, bool selects)
    {
        // The caret stays put during a composition, which is shown at that place. A point that
        // gives no text position is ignored.
        if (CanEdit && _composition.Length == 0 && _caret.At(pointer.Position) is { } position)
        {
            _editor.MoveTo(position, selects);
            Show();
        }
    }

    private void Show()
    {
        // A text set before creation waits in the editor until the first Show after it.
        if (!IsCreated || !IsAlive)
        {
            return;
        }

        string shown = Value.Insert(_editor.Caret, _composition);
        // One dot for each UTF-16 unit keeps the caret's index valid in the label.
        Label?.Value = Content == InputContent.Password ? new string('•', shown.Length) : shown;
        Placeholder?.Enabled = shown.Length == 0;
        Counter?.Value = CharacterLimit > 0 && Value.Length >= CharacterLimit * CounterFrom ? $"{Value.Length}/{CharacterLimit}" : "";
        // A composition is marked like a selection, with the caret behind it: at caret 3, two
        // composed characters give anchor 3 and caret 5.
        _caret.Show(HasKeyboard, _composition.Length > 0 ? _editor.Caret : _editor.Anchor, _editor.Caret + _composition.Length);
    }
}
