namespace Vexmoor.Client;

/// <summary>One filter of a piece list: a header with its value, and the options that unfold below it.</summary>
[NeedsRect]
public sealed class UIDropdown : Component
{
    /// <summary>A <see cref="ChessProperty"/>.</summary>
    public uint Kind;

    public Text textTitle = null!;
    public Image picIcon = null!;

    /// <summary>The arrows of the open and of the closed filter.</summary>
    public SceneObject picDrop = null!, picDrop2 = null!;

    public Unfolding Options = null!;
    public UIDropdownChild Option = null!;

    private ViewList<UIDropdownChild> _options = null!;
    private Action? _onHeaderClick;
    private Action<uint> _onOptionClick = null!;

    /// <summary>A quality, or the id of a race or profession.</summary>
    public uint Value { get; private set; }

    /// <summary>The value that lets every piece pass.</summary>
    public uint AnyValue => IsQuality ? QulityType.Qulity_None : 0;

    public bool IsOpen => Options.IsOpen;

    /// <summary>Also while they fold up.</summary>
    public bool ShowsOptions => Options.SceneObject.ActiveSelf;

    private bool IsQuality => Kind == ChessProperty.CHESS_QUALITY;

    public void InitUI(Action onHeaderClick, Action<uint> onOptionClick)
    {
        _options = new ViewList<UIDropdownChild>(Option);
        _onHeaderClick = onHeaderClick;
        _onOptionClick = onOptionClick;
        UpdateUI(AnyValue);
        HideOptions();
    }

    public void UpdateUI(uint value)
    {
        Value = value;
        textTitle.Value = NameOf(value);
        picIcon.Sprite = IconOf(value);
        picIcon.SceneObject.SetActive(picIcon.Sprite != null);
    }

    /// <summary>Options that none of the <paramref name="candidates"/> would pass come last, and cannot be chosen.</summary>
    public void ShowOptions(List<ChessmanCardRes> candidates)
    {
        ChessmanCardResManager.Instance.GetChessCardsPropByType(Kind, out List<uint> values);
        ILookup<bool, uint> byPieces = values.ToLookup(value => candidates.Exists(piece => Passes(piece, value)));
        _options.Show<uint>([.. byPieces[true], .. byPieces[false]], (option, value) =>
        {
            bool hasPieces = byPieces[true].Contains(value);
            option.InitUI(NameOf(value), IconOf(value), ColorOf(value, hasPieces), value == Value,
                hasPieces ? () => _onOptionClick(value) : null);
        });
        SetOpen(true);
    }

    public void HideOptions() => SetOpen(false);

    public void OnHeaderClick() => _onHeaderClick?.Invoke();

    private void SetOpen(bool isOpen)
    {
        Options.SetOpen(isOpen);
        picDrop.SetActive(isOpen);
        picDrop2.SetActive(!isOpen);
    }

    private bool Passes(ChessmanCardRes piece, uint value) =>
        value == AnyValue || (IsQuality ? piece.Quality == value : piece.CheckIdentityTypeByValue(value));

    private string NameOf(uint value)
    {
        if (IsQuality)
        {
            return Localization.GetText($"Qulity_{value}");
        }

        return value == AnyValue
            ? Localization.GetText(Kind == ChessProperty.CHESS_RACE ? "AllChess_Race" : "AllChess_Proffssions")
            : BattleMetas.Instance.GetIdentityRes(value)?.LocalizedName ?? "";
    }

    private Sprite? IconOf(uint value) => IsQuality || value == AnyValue ? null : UIBattleHelper.GetTotemIcon(value);

    private Color ColorOf(uint value, bool hasPieces)
    {
        if (!hasPieces)
        {
            return Theme.Color("slate.400");
        }

        return IsQuality ? GlobalConfig.Instance.QualityDropColors[(int)value] : Theme.Color(value == Value ? "text.main" : "text.soft");
    }
}
