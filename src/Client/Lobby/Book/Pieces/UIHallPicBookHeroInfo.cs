/*
 * Shows one piece with its model, texts and numbers, and browses a list of pieces and the stars of
 * each. The arrows go through Browse and the star buttons through ChooseStar; both end in
 * InitModelRoot, which loads the scene of the piece's race and calls ShowPiece once that has
 * succeeded. While a scene loads, _isLoading blocks browsing, choosing a star and closing. _index
 * marks the place in the list, and CurrentChess the star that is shown.
 */
namespace Vexmoor.Client;

/// <summary>The page of one piece: its figure on a stand in the scene of its race, and its numbers at each star.</summary>
[ResourceConfig("UI/Prefabs/Hall/PicBook/UIHallPicBookHeroInfo")]
public sealed class UIHallPicBookHeroInfo : UIMenu<UIHallPicBookHeroInfo>
{
    private const string LockKey = "isLoading";
    private const float LockSeconds = 1;

    public SceneObject Panle = null!;
    public SceneObject buttonLeft = null!, buttonRight = null!;
    public Image HeadGround = null!;
    public Image picChessIcon = null!;
    public Text textDes = null!;
    public Text textNameDes = null!;
    public Text textQualityDes = null!;
    public Text textTag = null!;
    public Text textHpDes = null!;
    public Text textAttackDes = null!;
    public Text textAttackSpeedDes = null!;
    public Text textAttackRangDes = null!;
    public Text textArmorDes = null!;
    public Text textSpellsDes = null!;
    public Text textChessDamageValue = null!;
    public Text textValue = null!;
    public SceneObject Locked = null!;
    public Text unlockTips = null!;
    public BanMark picBan = null!;
    public UIPicSkillItem Skill = null!;
    public UIHeroJob UIHeroJob = null!;
    public BookChoice UIHeroBtnLv = null!;

    private ViewList<UIHeroJob> _identities = null!;
    private ViewList<BookChoice> _starButtons = null!;
    /// <summary>
    /// The caller's own list, not a copy, so it must not change while the page browses it.
    /// </summary>
    private List<ChessmanCardRes> _pieces = [];
    private int _index;
    private bool _isLoading;

    /// <summary>The piece, at the star, whose numbers are shown.</summary>
    public ChessmanCardRes? CurrentChess { get; private set; }

    /// <summary>The arrows browse <paramref name="pieces"/>. A piece that is not among them gives way to the first.</summary>
    public static void OpenUI(List<ChessmanCardRes> pieces, ChessmanCardRes piece) => ShowWith(page => page.InitUI(pieces, piece));

    /// <summary>Answers once, whether the stand for that piece is there.</summary>
    public static void LoadSceneOf(ChessmanCardRes piece, Action<bool> answer) =>
        MainCityManager.Instance.SetSceneSync(
            $"Race_{piece.Races.FirstOrDefault()?.ResId ?? 0}", answer, LoadSceneType.CityPicModel);

    public void OnBtnLeft() => Browse(_index - 1);

    public void OnBtnRight() => Browse(_index + 1);

    /// <summary>
    /// Closing is refused during loading. Otherwise the book, hidden behind this page, is made
    /// visible again, and the city goes back to covered, which undoes what OnInitialize set.
    /// </summary>
    public void OnClose()
    {
        if (_isLoading)
        {
            return;
        }

        Close();
        UIHallPicBook.IsVisable = true;
        MainCityManager.Instance.IsCovered = true;
    }

    protected override void OnInitialize()
    {
        _identities = new ViewList<UIHeroJob>(UIHeroJob);
        _starButtons = new ViewList<BookChoice>(UIHeroBtnLv);
        MainCityManager.Instance.IsCovered = false;
        CityModelCamera.SetPicCamera();
    }

    protected override void OnUninitialize()
    {
        // When the page goes away during loading, the callback stops at its IsAlive check and does
        // not lift the lock, so it is lifted here.
        UIScreenLock.Remove(LockKey);
        UIBubbleTips.DestroyInstance();
    }

    private void InitUI(List<ChessmanCardRes> pieces, ChessmanCardRes piece)
    {
        _pieces = pieces;
        // The panel stays hidden until the first scene has answered, so no unfilled texts are
        // seen.
        Panle.SetActive(false);
        buttonLeft.SetActive(pieces.Count > 1);
        buttonRight.SetActive(pieces.Count > 1);
        // Pieces are matched by CardResId, not by reference. FindIndex gives -1 when there is no
        // match, and Max turns that into 0.
        Browse(Math.Max(0, pieces.FindIndex(other => other.CardResId == piece.CardResId)));
    }

    private void Browse(int index)
    {
        if (!_isLoading && _pieces.Count > 0)
        {
            // Wraps at both ends: with 5 pieces, left from 0 gives (-1 + 5) % 5 = 4, and right
            // from 4 gives (5 + 5) % 5 = 0. The check for an empty list above keeps the division
            // from failing.
            _index = (index + _pieces.Count) % _pieces.Count;
            InitModelRoot(_pieces[_index]);
        }
    }

    /// <summary>
    /// Leaves _index alone, so the arrows go on from the same place in the list whichever star is
    /// shown. Choosing the star already shown loads nothing.
    /// </summary>
    private void ChooseStar(ChessmanCardRes piece)
    {
        if (!_isLoading && piece != CurrentChess)
        {
            InitModelRoot(piece);
        }
    }

    private void InitModelRoot(ChessmanCardRes piece)
    {
        _isLoading = true;
        UIScreenLock.Add(LockKey, LockSeconds);
        LoadSceneOf(piece, stands =>
        {
            // The answer can come after the page has gone, when its objects must no longer be
            // touched.
            if (!IsAlive)
            {
                return;
            }

            _isLoading = false;
            UIScreenLock.Remove(LockKey);
            // Without the scene the panel is hidden and CurrentChess keeps its former value. The
            // loading flag is cleared in both cases, so the page can still be closed.
            Panle.SetActive(stands);
            if (stands)
            {
                ShowPiece(piece);
            }
        });
    }

    private void ShowPiece(ChessmanCardRes piece)
    {
        // Set before ShowStars, which compares each star with it to mark the chosen button.
        CurrentChess = piece;
        bool isUnlocked = SelfPlayerInfo.Instance.ChessUnlockInfo.CheckIsUnLock(piece.CardResId, piece.CardLvl);
        Locked.SetActive(!isUnlocked);
        unlockTips.SetKey("PicBook_UnlockTips", piece.CardLvl);
        CityPicModel.InitModel(piece.EntityResId, isUnlocked);
        CityModelCamera.IsrHighBloom = true;
        ShowStars();
        ShowHead(piece);
        ShowFigures(piece);
        Skill.InitUI(piece);
    }

    private void ShowStars()
    {
        List<ChessmanCardRes> stars = [];
        // Follows NextStar from the list's own entry, not from the star shown, so the row of
        // buttons stays the same while stars are switched. Stars below that entry are not reached.
        for (ChessmanCardRes? star = _pieces[_index]; star != null; star = star.NextStar)
        {
            stars.Add(star);
        }

        _starButtons.Show(stars, (button, star) => button.InitUI($"{star.CardLvl}", star == CurrentChess, () => ChooseStar(star)));
    }

    private void ShowHead(ChessmanCardRes piece)
    {
        picBan.InitUI(piece);
        HeadGround.Sprite = QualityLook.Cell((int)piece.Quality);
        picChessIcon.Sprite = UIBattleHelper.GetHeroIcon(piece.CardResId);
        textDes.Value = piece.Name;
        textNameDes.Value = piece.EntityRes.LocalizedDesc;
        textQualityDes.Key = $"Qulity_{piece.Quality}";
        textQualityDes.Color = QualityLook.TextColor((int)piece.Quality);
        textTag.Value = piece.ChessmanUnitRes.GetChessmanTag();
        _identities.Show<IdentityRes>([.. piece.Races, .. piece.Professions], static (label, identity) => label.InitUI(identity));
    }

    /// <summary>
    /// Writes the unit's numbers through BookFigures, which divides fixed-point values by
    /// FixedMath.One: a MagicResistance of a quarter of One reads "25%". The attack is the
    /// exception in its source, as it comes from the AtkPoint of a card data made for this piece.
    /// </summary>
    private void ShowFigures(ChessmanCardRes piece)
    {
        ResMetaChessmanUnit unit = piece.ChessmanUnitRes;
        textHpDes.Value = BookFigures.Amount(unit.MaxHp);
        textAttackDes.Value = BookFigures.Whole(new ChessmanCardData { Res = piece }.AtkPoint);
        // The figure is the interval in seconds with one decimal, not a number of attacks per
        // second.
        textAttackSpeedDes.Value = BookFigures.Seconds(unit.AttackItvlSec);
        textAttackRangDes.Value = BookFigures.Whole(unit.AttackDistance);
        textArmorDes.Value = BookFigures.Amount(unit.Armor);
        textSpellsDes.Value = BookFigures.Percent(unit.MagicResistance);
        textChessDamageValue.Value = BookFigures.PlayerDamage(unit.PlayerDecHpRadio, unit.PlayerDecHp);
        textValue.Value = unit.SelfPrice.ToCachedString();
    }
}
