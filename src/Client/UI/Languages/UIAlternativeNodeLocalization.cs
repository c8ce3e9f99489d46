namespace Vexmoor.Client;

/// <summary>Shows one group of objects in some languages, and another group in others.</summary>
public sealed class UIAlternativeNodeLocalization : LocalizedComponent
{
    public LanguageNodeInfo LagsNode = new();

    /// <summary>Without languages it stands for all that the first group does not list.</summary>
    public LanguageNodeInfo OtherLagsNode = new();

    public override void Refresh()
    {
        string language = Localization.Instance.CurrentLanguage;
        LanguageNodeInfo? chosen = LagsNode.Languages.Contains(language) ? LagsNode
            : OtherLagsNode.Languages is [] || OtherLagsNode.Languages.Contains(language) ? OtherLagsNode
            : null;
        chosen?.Nodes.SetActive(true);
        if (chosen != LagsNode)
        {
            LagsNode.Nodes.SetActive(false);
        }

        if (chosen != OtherLagsNode)
        {
            OtherLagsNode.Nodes.SetActive(false);
        }
    }

    public sealed class LanguageNodeInfo
    {
        public string[] Languages = [];
        public SceneObject?[] Nodes = [];
    }
}
