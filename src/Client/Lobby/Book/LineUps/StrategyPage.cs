namespace Vexmoor.Client;

/// <summary>How one combination is played. Its pieces and synergies open their tips.</summary>
public abstract class StrategyPage : UIAttach
{
    private const int MostSynergies = 10;
    private const int MostRemarks = 5;

    public ScrollView ScrollView = null!;
    public Text textTitle = null!;
    public Text textComment = null!;
    public PieceRow MainPieces = null!;
    public PieceRow PriorPieces = null!;
    public UIGroupBuffProgress Synergy = null!;

    /// <summary>What the lines of strengths and of weaknesses are copied from.</summary>
    public Text picSquadDes = null!, picSquad2Des = null!;

    public SceneObject elementRoot = null!;
    public UIHeroSimpleIconElementRoot UIHeroSimpleIconElementRoot = null!;

    private ViewList<UIGroupBuffProgress> _synergies = null!;
    private ViewList<Text> _advantages = null!;
    private ViewList<Text> _weaknesses = null!;
    private ViewList<UIHeroSimpleIconElementRoot> _standbys = null!;

    public override void InitUI(object? arg)
    {
        if (arg is not GenreData combination)
        {
            return;
        }

        ScrollView.Content!.AnchoredPosition = Vector2.Zero;
        textTitle.Key = combination.Name;
        textComment.Key = combination.Desc;
        // Show answers just the pieces that it displays, so a piece beyond the row's limit does
        // not count towards the synergies either.
        List<IdentityBattleData> active = IdentityBattleHelper.GetActiveIdentitys(MainPieces.Show(combination.ChessList));
        _synergies.Show<IdentityBattleData>([.. active.Take(MostSynergies)], static (row, synergy) => row.FreshView(synergy));
        // No row equals null, so a selection made for an earlier combination does not carry over
        // to this one.
        Highlight(null);
        ShowRemarks(_advantages, combination.AdvantageList);
        ShowRemarks(_weaknesses, combination.WeaknessList);
        _standbys.Show(combination.StandbyChessList, static (row, standby) => row.InitUI(standby));
        elementRoot.SetActive(_standbys.Count > 0);
        PriorPieces.Show(combination.PriorChessList);
    }

    protected override void OnAwake()
    {
        _synergies = new ViewList<UIGroupBuffProgress>(CreateSynergy);
        _advantages = new ViewList<Text>(picSquadDes);
        _weaknesses = new ViewList<Text>(picSquad2Des);
        _standbys = new ViewList<UIHeroSimpleIconElementRoot>(UIHeroSimpleIconElementRoot);
    }

    protected override void OnEnable() => PvpStatusManager.Instance.OnClearBufferState += OnClearBufferState;

    /// <summary>
    /// The tips are separate popups and would otherwise outlive the page. Unsubscribing pairs with
    /// OnEnable; without it each enabling would add one more call of the handler.
    /// </summary>
    protected override void OnDisable()
    {
        UIPopupChessTips.Hide();
        UIPopupBuffTipView.Hide();
        PvpStatusManager.Instance.OnClearBufferState -= OnClearBufferState;
    }

    /// <summary>
    /// Empty keys go before the limit is applied, so they use up no line: "a||b" gives the two
    /// lines a and b.
    /// </summary>
    private static void ShowRemarks(ViewList<Text> lines, string keys) => lines.Show<string>(
        [.. keys.Split('|', StringSplitOptions.RemoveEmptyEntries).Take(MostRemarks)], static (line, key) => line.Key = key);

    /// <summary>
    /// The tap is hooked once, when the row is made. The handler reads row.Data at the tap, so a
    /// refilled row opens the tip of its present synergy.
    /// </summary>
    private UIGroupBuffProgress CreateSynergy()
    {
        UIGroupBuffProgress row = Synergy.SceneObject.Clone(Synergy.Transform.Parent).GetComponent<UIGroupBuffProgress>()!;
        row.GetComponent<Button>()!.OnClick.Add(() => OnShowTotemActive(row));
        return row;
    }

    private void OnShowTotemActive(UIGroupBuffProgress row)
    {
        Highlight(row);
        UIPopupBuffTipView.ShowItem(row.SceneObject, row.Data);
    }

    private void OnClearBufferState() => Highlight(null);

    private void Highlight(UIGroupBuffProgress? row)
    {
        for (int i = 0; i < _synergies.Count; i++)
        {
            _synergies[i].IsSelect = _synergies[i] == row;
        }
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicStrategyInfo")]
public sealed class UIPicStrategyInfo : StrategyPage
{
    public override uint param => AttachTab.PicStrategyInfo;
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBattleStrategyInfo")]
public sealed class UIPicBattleStrategyInfo : StrategyPage
{
    public override uint param => AttachTab.PicBattleStrategyInfo;
}
