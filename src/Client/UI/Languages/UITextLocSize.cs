namespace Vexmoor.Client;

/// <summary>Gives a text a font size of its own in some languages.</summary>
public sealed class UITextLocSize : LocalizedComponent
{
    /// <summary>For languages without an entry; 0 takes the size that the text on this object has at first.</summary>
    public int DefSize;

    /// <summary>By default the one on the same object.</summary>
    public Text? Text;

    public LanguageTextSizeInfo[] LanguageNodes = [];

    public override void Refresh()
    {
        string language = Localization.Instance.CurrentLanguage;
        Text?.FontSize = Array.Find(LanguageNodes, node => node.Language == language)?.FontSize ?? DefSize;
    }

    protected override void OnCreate()
    {
        Text ??= GetComponent<Text>();
        DefSize = DefSize == 0 ? (int)(Text?.FontSize ?? 0) : DefSize;
        base.OnCreate();
    }

    public sealed class LanguageTextSizeInfo
    {
        /// <summary>"English", "Chinese".</summary>
        public string Language = "";

        public int FontSize;
    }
}
