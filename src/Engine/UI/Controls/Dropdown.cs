namespace Vexmoor.Engine;

/// <summary>One of several texts, chosen from a list that opens below it, or above it near the bottom of the screen.</summary>
public class Dropdown : Selectable, IPointerClickHandler, IDeselectHandler
{
    private const int ListOrder = 30000;
    private const float Gap = 4;

    public List<string> Options = [];
    public Text? Caption;

    /// <summary>The options are text keys, and follow the language.</summary>
    public bool OptionsAreKeys;

    /// <summary>A longer list scrolls.</summary>
    public int MostRows = 6;

    /// <summary>Turned over while the list is open.</summary>
    public RectTransform? Arrow;

    /// <summary>
    /// An inactive child that is copied for each opening: a scroll view whose content lays out one toggle with texts in it.
    /// </summary>
    public RectTransform? ListTemplate;

    private readonly List<Toggle> _rows = [];
    private int _value;

    public Signal<int> OnValueChanged { get; } = new();

    /// <summary>The index of the chosen option. A change raises the event.</summary>
    public int Value
    {
        get => Math.Clamp(_value, 0, Math.Max(0, Options.Count - 1));
        set
        {
            int before = Value;
            SetSilently(value);
            if (Value != before && IsCreated)
            {
                OnValueChanged.Raise(Value);
            }
        }
    }

    /// <summary>The last child while the list is open, else none.</summary>
    public RectTransform? OpenList { get; private set; }

    internal override bool WantsKeyboard => OpenList is not null;

    public void SetSilently(int value)
    {
        _value = value;
        ShowCaption();
        if (_rows.ElementAtOrDefault(Value) is { } row)
        {
            row.SetSilently(true);
            row.GetComponentInParent<ScrollView>()!.ScrollIntoView(row.RectTransform);
        }
    }

    public void Open()
    {
        if (OpenList is not null || ListTemplate is null || Options.Count == 0)
        {
            return;
        }

        RectTransform list = OpenList = ListTemplate.SceneObject.Clone(Transform).RectTransform;
        Canvas canvas = list.SceneObject.AddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = ListOrder;
        canvas.SortingLayer = Canvas.RootOf(Transform)?.SortingLayer ?? canvas.SortingLayer;
        AddBlocker(list);

        // Keeps the rows out of any group that the drop-down itself stands in.
        list.SceneObject.GetOrAddComponent<ToggleGroup>().AllowsNone = true;

        ScrollView view = list.GetComponentInChildren<ScrollView>(includeInactive: true)!;
        AddRows(view.GetComponentInChildren<Toggle>(includeInactive: true)!);
        Layout.RebuildNow(list);
        float shown = view.Content!.Rect.Height * Math.Min(1, (float)MostRows / Options.Count);
        Place(list, list.Rect.Height - view.Viewport.Rect.Height + shown);
        view.ScrollIntoView(_rows[Value].RectTransform);
        list.SceneObject.SetActive(true);
        Arrow?.LocalScale = new Vector3(1, -1, 1);
        Keyboard.GiveTo(this);
    }

    public void Close()
    {
        if (OpenList is null)
        {
            return;
        }

        OpenList.SceneObject.SetActive(false);
        OpenList.SceneObject.Destroy();
        OpenList = null;
        _rows.Clear();
        Arrow?.LocalScale = Vector3.One;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        // The open list's bar only scrolls it.
        if (pointer.Hit?.GetComponentInParent<Scrollbar>() is null)
        {
            Submit();
        }
    }

    public void OnDeselect(PointerEvent pointer) => Close();

    internal override void ShowState()
    {
        base.ShowState();
        ShowCaption();
    }

    protected internal override void Take(KeyStroke stroke)
    {
        if (OpenList is not null && stroke.Key is Key.Escape or Key.Enter or Key.Space)
        {
            Input.UseUpBack();
            Close();
        }
        else
        {
            base.Take(stroke);
        }
    }

    protected internal override void Submit()
    {
        ReportUse();
        if (OpenList is not null)
        {
            Close();
        }
        else if (IsInteractable)
        {
            Open();
        }
    }

    protected override void Step(int direction) => Value = Math.Max(0, Value - direction);

    protected override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    /// <summary>A clear sheet behind the list. Its clicks rise to the drop-down, which closes.</summary>
    private static void AddBlocker(RectTransform list)
    {
        var sheet = SceneObject.CreateRect("Blocker", list);
        sheet.AddComponent<Image>().Color = Color.Clear;
        sheet.AddComponent<LayoutElement>().Ignore = true;
        sheet.RectTransform.SizeDelta = new Vector2(20000);
        sheet.Transform.SiblingIndex = 0;
    }

    private void AddRows(Toggle template)
    {
        foreach ((int index, string option) in Options.Index())
        {
            Toggle row = template.SceneObject.Clone(template.Transform.Parent).GetComponent<Toggle>()!;
            row.SceneObject.Name = option;
            row.SetSilently(index == Value);
            row.OnValueChanged.Add(_ => Choose(index));
            Label(row.GetComponentInChildren<Text>(includeInactive: true), option);
            _rows.Add(row);
        }

        template.SceneObject.DestroyNow();
    }

    private void Place(RectTransform list, float height)
    {
        RectTransform screen = Canvas.RootOf(Transform)?.RectTransform ?? RectTransform;
        Rect own = RectTransform.BoundsIn(screen);
        float below = own.Y - screen.Rect.Y, above = screen.Rect.YMax - own.YMax;
        list.SetInsetAndSize(below < height + Gap && above > below ? RectEdge.Bottom : RectEdge.Top,
            RectTransform.Rect.Height + Gap, height);
    }

    private void Choose(int index)
    {
        Close();
        Value = index;
    }

    private void ShowCaption() => Label(Caption, Options.Count > 0 ? Options[Value] : "");

    private void Label(Text? text, string option)
    {
        if (OptionsAreKeys && option.Length > 0)
        {
            text?.Key = option;
        }
        else
        {
            text?.Value = option;
        }
    }
}
