namespace Vexmoor.Client;

/// <summary>A link that opens a web page or a screen. Its label is the child "textURL".</summary>
public sealed class UIUrlItem : UILink
{
    private const string LabelName = "textURL";

    /// <summary>Shows the address and asks, for a label that somebody else has written.</summary>
    public bool AsksFirst;

    public string Url { get; private set; } = "";

    /// <summary>The text of a notice or a letter as it is shown, without its links; those come as "address|label".</summary>
    public static string TakeLinks(string content, out List<string> links) =>
        Utility.GetUrl(content.Replace("\\n", "\n", StringComparison.Ordinal), out links).Replace("  ", "\u3000", StringComparison.Ordinal);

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
        string url = Url;
        if (url != "" && AsksFirst)
        {
            UIPopupDialog.OpenYesNo(Localization.GetText("Email_OpenLink"), url.Replace("<", "%3C", StringComparison.Ordinal),
                UIPopupDialog.IfConfirmed(() => WebPage.Open(url)));
        }
        else if (url != "")
        {
            FunctionSkip.Follow(url);
        }
    }

    protected override void Initialize() => AddClickEvent(LabelName, OnClickHyper);
}
