namespace Vexmoor.Client;

/// <summary>A link that opens a web page or a screen. Its label is the child "textURL".</summary>
public sealed class UIUrlItem : UILink
{
    private const string LabelName = "textURL";

    public string Url { get; private set; } = "";

    /// <summary>Takes "address|label".</summary>
    public void InitUI(string urlAndlabel)
    {
        InitializeOnce();
        string[] parts = urlAndlabel.Split('|');
        Url = parts[0];
        Get<Text>(LabelName)!.Value = parts.ElementAtOrDefault(1) ?? "";
    }

    public void OnClickHyper()
    {
        if (Url != "")
        {
            FunctionSkip.Follow(Url);
        }
    }

    protected override void Initialize() => AddClickEvent(LabelName, OnClickHyper);
}
