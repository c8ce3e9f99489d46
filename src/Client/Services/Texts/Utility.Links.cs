using System.Text.RegularExpressions;

namespace Vexmoor.Client;

// A link is <a href="url">label</a>, or <a href="url"/>, whose label is its address.
public static partial class Utility
{
    private const int MostLinks = 100;

    /// <summary>Finds the last link, and gives the text with it or without. Without a link both answers are empty.</summary>
    public static string GetUrl(string str, out string url, out string label, bool remove = true) =>
        TakeLink(str, str.LastIndexOf("<a href", StringComparison.Ordinal), out url, out label, remove);

    /// <summary>The same for the first link.</summary>
    public static string GetUrl2(string str, out string url, out string label, bool remove = true) =>
        TakeLink(str, str.IndexOf("<a href", StringComparison.Ordinal), out url, out label, remove);

    /// <summary>Lists the links in their order, each as "url|label".</summary>
    public static string GetUrl(string str, out List<string> urlAndLabel, bool remove = true)
    {
        urlAndLabel = [];
        string rest = str;
        while (urlAndLabel.Count < MostLinks)
        {
            rest = GetUrl2(rest, out string url, out string label);
            if (url.Length == 0)
            {
                break;
            }

            urlAndLabel.Add($"{url}|{label}");
        }

        return remove ? rest : str;
    }

    private static string TakeLink(string str, int start, out string url, out string label, bool remove)
    {
        Match link = start < 0 ? Match.Empty : Link().Match(str, start);
        url = link.Groups["url"].Value;
        label = link.Groups["label"].Success ? link.Groups["label"].Value : url;
        return link.Success && remove ? str.Remove(start, link.Length) : str;
    }

    [GeneratedRegex("""\G<a href[^"]*"(?<url>[^"]*)"(?:[^>]*/>|[^>]*>(?<label>.*?)</a>)""", RegexOptions.Singleline)]
    private static partial Regex Link();
}
