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
/// A text that the player edits, with caret, selection, clipboard and the system's input method. It takes the keyboard from its first
/// moment on, and whenever nothing else uses that, so that nothing typed is lost.
/// </summary>
public class InputField : Selectable, IDragHandler, ILateUpdate
{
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
    private string _composition = "";

    /// <summary>For every change, also one made by code or by a listener of this event.</summary>
    public Signal<string> OnValueChanged { get; } = new();

    /// <summary>Editing has ended, however that came about.</summary>
    public Signal<string> OnEndEdit { get; } = new();

    /// <summary>Enter was pressed; raised after <see cref="OnEndEdit"/>. Without a listener, Enter presses the window's main button.</summary>
    public Signal<string> OnSubmit { get; } = new();

    public string Value
    {
        get => _editor.Value;
        set
        {
            string before = Value;
            SetSilently(value);
            RaiseIfChanged(before);
        }
    }

    public bool IsEditing { get; private set; }

    public bool HasSelection => _editor.Start < _editor.End;

    protected override SpriteState State =>
        !Interactable ? SpriteState.Disabled : HasError ? SpriteState.Error : IsEditing ? SpriteState.Focus : SpriteState.Normal;

    private static bool IsKeyboardFree => Input.HasKeyboard && !Input.IsTyping && !KeyboardFocus.IsShown;

    private bool CanEdit => IsActiveAndEnabled && IsInteractable && !ReadOnly;

    public void SetSilently(string value)
    {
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

    public void BeginEdit()
    {
        if (IsEditing || !CanEdit)
        {
            return;
        }

        IsEditing = true;
        EventSystem.Select(SceneObject);
        Show();
    }

    public void EndEdit()
    {
        if (!IsEditing)
        {
            return;
        }

        (IsEditing, _composition) = (false, "");
        Input.StopTyping();
        Show();
        OnEndEdit.Raise(Value);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        MoveCaret(pointer, selects: false);
        BeginEdit();
    }

    public void OnDrag(PointerEvent pointer) => MoveCaret(pointer, selects: true);

    public override void OnSelect(PointerEvent pointer) => BeginEdit();

    public override void OnDeselect(PointerEvent pointer) => EndEdit();

    public void LateUpdate()
    {
        if (!IsEditing)
        {
            if (IsKeyboardFree && CanEdit && KeyboardFocus.IsReachable(RectTransform))
            {
                BeginEdit();
            }

            return;
        }

        if (!CanEdit)
        {
            EndEdit();
        }
        else if (Setting.Change(ref _composition, Input.Composition))
        {
            Show();
        }

        _caret.Blink();
    }

    internal void Take(KeyStroke stroke)
    {
        // While the input method composes, its keys are its own.
        if (_composition.Length > 0 && stroke.Key != Key.None)
        {
            return;
        }

        if (stroke.Key == Key.Enter && Content != InputContent.Paragraphs)
        {
            EndEdit();

            // In front of an empty field, Enter is for the popup that has come over it.
            if (OnSubmit.HasListeners && (Value != "" || KeyboardFocus.IsReachable(RectTransform)))
            {
                OnSubmit.Raise(Value);
            }
            else
            {
                KeyboardFocus.PressMainButton();
            }

            return;
        }

        string before = Value;
        Edit(stroke.Key, stroke.Text, stroke.Modifiers.HasFlag(KeyModifiers.Shift),
            (stroke.Modifiers & ~KeyModifiers.Shift) == KeyModifiers.Control);
        _composition = Input.Composition;
        Show();
        if (Value != before)
        {
            ReportUse();
        }

        RaiseIfChanged(before);
    }

    protected internal override void Submit() => BeginEdit();

    protected override void OnCreate()
    {
        if (Label is not null)
        {
            (Label.RichText, Label.Wrap, Label.FillsLines) = (false, Content == InputContent.Paragraphs, true);
            _caret.Attach(Label);
        }

        Show();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        EndEdit();
    }

    private void Edit(Key key, string typed, bool shift, bool control)
    {
        switch (key)
        {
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
            case Key.C or Key.X when control && Content != InputContent.Password && _editor.Selection.Length > 0:
                Clipboard.Text = _editor.Selection;
                if (key == Key.X)
                {
                    _editor.Insert("", 0);
                }

                break;
        }
    }

    private void Insert(string text)
    {
        if (Allowed(text) is { Length: > 0 } allowed)
        {
            _editor.Insert(allowed, CharacterLimit);
        }
    }

    private string Allowed(string text) => text.All(IsAllowed) ? text : string.Concat(text.Where(IsAllowed));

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
        if (CanEdit && _composition.Length == 0 && _caret.At(pointer.Position) is { } position)
        {
            _editor.MoveTo(position, selects);
            Show();
        }
    }

    private void Show()
    {
        if (!IsCreated || !IsAlive)
        {
            return;
        }

        string shown = Value.Insert(_editor.Caret, _composition);
        Label?.Value = Content == InputContent.Password ? new string('•', shown.Length) : shown;
        Placeholder?.Enabled = shown.Length == 0;
        Counter?.Value = CharacterLimit > 0 && Value.Length >= CharacterLimit * CounterFrom ? $"{Value.Length}/{CharacterLimit}" : "";
        _caret.Show(IsEditing, _composition.Length > 0 ? _editor.Caret : _editor.Anchor, _editor.Caret + _composition.Length);
        if (IsEditing)
        {
            Input.StartTyping(
                Rect.FromMinMax(RectTransform.LocalToScreen(RectTransform.Rect.Min), RectTransform.LocalToScreen(RectTransform.Rect.Max)));
        }
    }
}
