namespace Vexmoor.Client;

/// <summary>Which characters weigh 1; all others weigh 2.</summary>
public enum CodingType
{
    /// <summary>ASCII.</summary>
    UTF8 = 1,

    /// <summary>ASCII but for the question mark.</summary>
    ASCII = 2,

    /// <summary>The codes below 256.</summary>
    Unicode = 3,

    /// <summary>ASCII.</summary>
    GB = 4,
}

/// <summary>Keeps the text of the input field on its object within a weight, so that wide characters count double.</summary>
public sealed class InputFieldFliter : Component
{
    public int BYTE_LIMIT = 16;
    public CodingType codingType = CodingType.UTF8;

    private InputField _field = null!;

    public event Action<string>? onChangeValueCallBack;

    public event Action<string>? onEndEditCallBack;

    /// <summary>The longest beginning of the field's text that fits.</summary>
    public string GetCodingResult(CodingType checkType)
    {
        string text = Enum.IsDefined(checkType) ? _field.Value : "";
        int length = 0;
        for (int weight = 0; length < text.Length && (weight += WeightOf(text[length], checkType)) <= BYTE_LIMIT;)
        {
            length++;
        }

        return Utility.Beginning(text, length);
    }

    protected override void OnCreate()
    {
        _field = GetComponent<InputField>() ?? throw new InvalidOperationException($"{this} needs an input field on its object.");
        _field.OnValueChanged.Add(_ => Filter(onChangeValueCallBack));
        _field.OnEndEdit.Add(_ => Filter(onEndEditCallBack));
    }

    private static int WeightOf(char unit, CodingType type) =>
        (type == CodingType.Unicode ? unit < 256 : char.IsAscii(unit) && (type, unit) != (CodingType.ASCII, '?')) ? 1 : 2;

    private void Filter(Action<string>? observers)
    {
        string text = GetCodingResult(codingType);
        if (text != _field.Value)
        {
            _field.SetSilently(text);
        }

        observers?.Invoke(text);
    }
}
