namespace Vexmoor.Client;

/// <summary>Fills the text on its object from a key and arguments. For a key alone, the text's own <c>key</c> is enough.</summary>
public sealed class UILocalization : LocalizedComponent
{
    /// <summary>Keeps the text from wrapping between words.</summary>
    public bool NonBreakingSpace;

    private string _key = "";
    private object[]? _params;

    [Names("text key")]
    public string Key
    {
        get => _key;
        set
        {
            if (_key == value)
            {
                return;
            }

            _key = value;
            if (IsCreated)
            {
                Refresh();
            }
        }
    }

    /// <summary>Changes the key without showing it, for when the arguments follow.</summary>
    public void SetKeyV1(string key) => _key = key;

    public void SetParams(params object[]? pms)
    {
        _params = pms;
        Refresh();
    }

    /// <summary>The partner of <see cref="SetKeyV1"/>; the same as <see cref="SetParams"/>.</summary>
    public void SetParamsV1(params object[]? pms) => SetParams(pms);

    public override void Refresh()
    {
        string text = string.IsNullOrEmpty(_key)
            ? ""
            : _params is null or [] ? Localization.GetText(_key) : Localization.GetText(_key, _params);
        GetComponent<Text>()?.Value = NonBreakingSpace ? Utility.NonBreakingSpace(text) : text;
    }
}
