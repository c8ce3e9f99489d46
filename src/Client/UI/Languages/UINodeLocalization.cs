namespace Vexmoor.Client;

/// <summary>Shows the objects that are listed for the current language and hides those of all others.</summary>
public sealed class UINodeLocalization : LocalizedComponent
{
    public LanguageNodeInfo[] LanguageNodes = [];

    public override void Refresh()
    {
        LanguageNodeInfo? current = null;
        foreach (LanguageNodeInfo entry in LanguageNodes)
        {
            if (entry.Language == Localization.Instance.CurrentLanguage)
            {
                current = entry;
            }
            else
            {
                entry.Nodes.SetActive(false);
            }
        }
        current?.Nodes.SetActive(true);
    }

    public sealed class LanguageNodeInfo
    {
        public string Language = "";
        public SceneObject?[] Nodes = [];
    }
}
