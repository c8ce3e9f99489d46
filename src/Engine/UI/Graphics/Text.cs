using System.Globalization;

namespace Vexmoor.Engine;

/// <summary>Draws a text. Under a canvas in world space it stands in the scene.</summary>
public class Text : Graphic, ILayoutContent
{
    private const int UsualCharactersOfALine = 64;

    private static readonly TextLayout _measuring = new();
    private static int _languageChanges;

    private readonly TextLayout _layout = new();
    private string _value = "";
    private string _key = "";
    private object?[] _arguments = [];
    private int _language;
    private (int AtlasGeneration, int Width, int Height) _builtWith;
    private Texture? _icons;
    private Vector2? _laidOutFor;
    private float? _preferredWidth;
    private (float Width, float Height)? _preferredHeight;

    public Text()
    {
        RaycastTarget = false;
        Color = Theme.Color("text.main");
        Style = "body";
    }

    /// <summary>Gives the text of a <see cref="Key"/>. Set it again when the language changes, and every text follows.</summary>
    public static Func<string, string> Translate
    {
        get;
        set
        {
            field = value;
            _languageChanges++;
            foreach (Text text in Canvas.All.SelectMany(canvas => canvas.SceneObject.GetComponentsInChildren<Text>()))
            {
                text.FollowLanguage();
            }
        }
    } = key => key;

    /// <summary>Setting it unbinds the text from its key.</summary>
    public string Value
    {
        get
        {
            FollowLanguage();
            return _value;
        }

        set
        {
            _key = "";
            ChangeLayout(ref _value, value ?? "");
        }
    }

    /// <summary>Binds the text to a key of the language files.</summary>
    [Names("text key")]
    public string Key
    {
        get => _key;
        set => SetKey(value);
    }

    /// <summary>A text style of the theme. It sets size, weight and line spacing, so it comes before them.</summary>
    public string Style
    {
        get;
        set
        {
            TextStyle style = Theme.Style(field = value);
            FontSize = style.Size;
            Weight = style.Weight;
            LineSpacing = style.Line / style.Size;
        }
    }

    public float FontSize { get; set => ChangeLayout(ref field, value); }

    public FontWeight Weight { get; set => ChangeLayout(ref field, value); }

    public float LineSpacing { get; set => ChangeLayout(ref field, value); }

    public bool Italic { get; set => ChangeLayout(ref field, value); }

    /// <summary>Whether tags are obeyed. Switch it off for what players have typed.</summary>
    public bool RichText { get; set => ChangeLayout(ref field, value); } = true;

    public bool Wrap { get; set => ChangeLayout(ref field, value); }

    /// <inheritdoc cref="TextSettings.FillsLines"/>
    public bool FillsLines { get; set => ChangeLayout(ref field, value); }

    public Alignment Align { get; set => ChangeLayout(ref field, value); } = Alignment.Left;

    public TextOverflow Overflow { get; set => ChangeLayout(ref field, value); }

    public Axes Fit { get; set => ChangeLayout(ref field, value); }

    public TextSettings Settings => new(FontSize, Weight)
    {
        LineSpacing = LineSpacing,
        Italic = Italic,
        RichText = RichText,
        Wrap = Wrap,
        FillsLines = FillsLines,
        Align = Align,
        Overflow = Overflow,
    };

    public float PreferredWidth => Preferred(0);

    /// <summary>At the rectangle's present width.</summary>
    public float PreferredHeight => Preferred(1);

    public override Texture? Texture => _icons;

    /// <summary>The text as it stands in its rectangle.</summary>
    public TextLayout Laid
    {
        get
        {
            FollowLanguage();
            if (Setting.Change(ref _laidOutFor, RectTransform.Rect.Size))
            {
                _layout.Build(_value, Settings, RectTransform.Rect.Size);
            }

            return _layout;
        }
    }

    /// <summary>For the caret of an input field.</summary>
    internal Action<UIMesh, Rect>? AfterBuild { get; set; }

    /// <summary>A text's mesh is good only while these stay the same.</summary>
    internal static (int, int, int) Surroundings => (GlyphAtlas.Generation, Screen.Width, Screen.Height);

    protected override bool IsOutdated => _builtWith != Surroundings || (_key.Length > 0 && _language != _languageChanges);

    /// <summary>Fills "{0}" and its kind. A text that the arguments do not fit comes as it is written, and is reported once.</summary>
    public static string Fill(string format, ReadOnlySpan<object?> arguments)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, arguments);
        }
        catch (FormatException)
        {
            Missing.Report("argument of the text", format);
            return format;
        }
    }

    /// <summary>Binds the text to a key with placeholders. It is filled again when the language changes.</summary>
    public void SetKey(string? key, params ReadOnlySpan<object?> arguments)
    {
        key ??= "";
        if (key == _key && arguments.SequenceEqual(_arguments))
        {
            return;
        }

        _key = key;
        _arguments = arguments.ToArray();
        if (key.Length > 0)
        {
            ShowKey();
        }
    }

    /// <summary>The size that a string would have with these settings, wrapped at a width if the text wraps.</summary>
    public Vector2 Measure(string text, float width = float.PositiveInfinity) => SizeOf(_measuring, text, width);

    /// <summary>
    /// Lays a string out in a box without showing it; what does not fit is left out. The result lasts until the next call.
    /// </summary>
    public TextLayout Measure(string text, Vector2 box) => _measuring.Build(text, Settings with { Overflow = TextOverflow.Truncate }, box);

    /// <summary>For a line of 64 characters, or for four if it wraps.</summary>
    public override void Reserve() => Reserve(UsualCharactersOfALine * (Wrap ? 4 : 1));

    public void Reserve(int characters)
    {
        _layout.Reserve(characters);
        ReserveQuads(characters);
    }

    public float Preferred(int axis)
    {
        FollowLanguage();
        float width = axis == 1 && Wrap ? RectTransform.Rect.Width : float.PositiveInfinity;
        if (axis == 0 ? _preferredWidth is null : _preferredHeight?.Width != width)
        {
            Vector2 size = SizeOf(_layout, _value, width);
            _laidOutFor = null;
            _preferredWidth = axis == 0 ? size.X : _preferredWidth;
            _preferredHeight = axis == 1 ? (width, size.Y) : _preferredHeight;
        }

        return axis == 0 ? _preferredWidth!.Value : _preferredHeight!.Value.Height;
    }

    /// <summary>From the object's own units to those of <see cref="Laid"/>.</summary>
    public Vector2 ToLayoutPoint(Vector2 local) => new(local.X - RectTransform.Rect.X, RectTransform.Rect.YMax - local.Y);

    protected internal override void OnAuthored() => Fit = Layout.OpenSides(RectTransform);

    protected override void OnEnable() => Layout.MarkForRebuild(Transform);

    protected override void BuildMesh(UIMesh mesh, Rect rect)
    {
        _builtWith = Surroundings;
        _icons = new TextMesh(Laid, mesh, new Vector2(rect.X, rect.YMax), Color).Build();
        AfterBuild?.Invoke(mesh, rect);
    }

    private Vector2 SizeOf(TextLayout layout, string text, float width) =>
        layout.Build(text, Settings with { Overflow = TextOverflow.Show }, new Vector2(width, float.PositiveInfinity)).Size;

    private void FollowLanguage()
    {
        if (_key.Length > 0 && _language != _languageChanges)
        {
            ShowKey();
        }
    }

    private void ShowKey()
    {
        _language = _languageChanges;
        ChangeLayout(ref _value, _arguments.Length == 0 ? Translate(_key) : Fill(Translate(_key), _arguments));
    }

    private void ChangeLayout<T>(ref T setting, T value)
    {
        if (!Setting.Change(ref setting, value))
        {
            return;
        }

        _laidOutFor = null;
        _preferredWidth = null;
        _preferredHeight = null;
        MarkVerticesDirty();
        if (IsActiveAndEnabled)
        {
            Layout.MarkForRebuild(Transform);
        }
    }
}
