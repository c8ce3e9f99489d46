namespace Vexmoor.Client;

/// <summary>A tab that unfolds into entries of its own.</summary>
public sealed class UIAttachDropdown : UILink
{
    private readonly List<UIAttachDropdownTab> _views = [];
    private UIAttachDropdownTab _viewTemplate = null!;
    private Action? _onClick;

    public Text? textComment => Get<Text>("textComment");

    /// <summary>The red point of the tab itself.</summary>
    public SceneObject? goRedPoint => Get("goRedPoint");

    /// <summary>Without entries it folds up, and keeps the <paramref name="actionClick"/> that it had.</summary>
    /// <param name="action">For a click on an entry.</param>
    /// <param name="actionClick">For a click on the tab itself.</param>
    public void InitUI(IReadOnlyList<AttachDropdown>? attachDropdowns, Action<AttachDropdown>? action, Action? actionClick)
    {
        InitializeOnce();
        int count = attachDropdowns?.Count ?? 0;
        bool isFirst = _onClick == null;
        _onClick = count > 0 ? actionClick : _onClick ?? actionClick;
        Get("PSNode")?.SetActive(count > 0);
        Get<Image>("picBake")?.Color = count > 0 ? Color.White : UIAttachButton.AlmostClear;
        Get<Image>("picBtn")?.Color = Theme.Color(count > 0 ? "lantern" : "text.soft");
        textComment?.Color = Theme.Color(count > 0 ? "text.main" : "text.soft");

        while (_views.Count < count)
        {
            _views.Add((UIAttachDropdownTab)_viewTemplate.Clone());
        }

        // Entries stay while they fold up.
        for (int i = 0; i < _views.Count && count > 0; i++)
        {
            _views[i].SceneObject.SetActive(i < count);
            if (i < count)
            {
                _views[i].InitUI(attachDropdowns![i], action);
            }
        }

        Get<Unfolding>("Entries")?.SetOpen(count > 0, isAtOnce: isFirst);
    }

    public void SetFrameName(string frameName, string btnName)
    {
        Get<Image>("picFrame")?.Sprite = UIAtlasManager.Instance.LoadSprite(frameName);
        Get<Image>("picBtn")?.Sprite = UIAtlasManager.Instance.LoadSprite(btnName);
    }

    protected override void Initialize()
    {
        _viewTemplate = GetComponent<UIAttachDropdownTab>("UIAttachDropdownTab")!;
        _viewTemplate.SceneObject.SetActive(false);
        AddClickEvent("clickArea", () => _onClick?.Invoke());
    }
}
