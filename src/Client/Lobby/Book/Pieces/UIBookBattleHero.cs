/*
 * Fills one row of the match's piece list, and lets the player ask their camp for that piece.
 * SetFillParam sets the row's shade and passes a new piece to InitUI, which remembers it;
 * AskForChessman later reads it from there.
 */
namespace Vexmoor.Client;

/// <summary>A row of the match's piece list.</summary>
[NeedsRect]
public sealed class UIBookBattleHero : Component, IScrollViewFillItem
{
    private const float OddRowAlpha = 0.55f;

    public Image picFrame = null!;
    public Image HeadGround = null!;
    public Image headIcon = null!;
    public Text textHoreName = null!;
    public Text textTag = null!;
    public Text textValue = null!;
    public Text textSkillName = null!;
    public UISkillItem Skill = null!;
    public BanMark picBan = null!;
    public UIHeroJob UIHeroText = null!;
    public UIHeroJob UIHeroText2 = null!;
    public SceneObject Button_Askfor = null!;

    private ViewList<UIHeroJob>? _races;
    private ViewList<UIHeroJob>? _professions;
    private ChessmanCardRes? _piece;

    public void SetFillParam(object? p, int idx)
    {
        if (p is not ChessmanCardRes piece)
        {
            return;
        }

        // Rows with an odd index are fainter, which stripes the list. This is set before the piece
        // is compared, because the same piece can come back at another index after a filter has
        // changed.
        picFrame.Alpha = idx % 2 == 0 ? 1 : OddRowAlpha;
        // A row that already shows this piece skips the loading of sprites and labels.
        if (piece != _piece)
        {
            InitUI(piece);
        }
    }

    /// <summary>
    /// Sends a camp chat message about the row's piece under the host player's id, then shows a
    /// tip. It does nothing while the row has no piece or there is no host player.
    /// </summary>
    public void AskForChessman()
    {
        if (_piece == null || BattleStuff.HostPlayer is not { } host)
        {
            return;
        }

        BattleState.Instance.ReqPvPCampChat(
            host.ID, CampText.AboutPiece(Localization.GetText("UIBattle_TeamPvp_04"), _piece), isInitiativeRequest: true);
        UIBattleHelper.ShowErrorPopTips("UIBattle_TeamPvp_06");
    }

    private void InitUI(ChessmanCardRes piece)
    {
        _piece = piece;
        HeadGround.Sprite = QualityLook.Cell((int)piece.Quality);
        headIcon.Sprite = UIBattleHelper.GetHeroIcon(piece.CardResId);
        textHoreName.Value = piece.Name;
        textHoreName.Color = QualityLook.TextColor((int)piece.Quality);
        textTag.Value = piece.ChessmanUnitRes.GetChessmanTag();
        textValue.Value = piece.BuyPrice.ToCachedString();
        textSkillName.Value = piece.SkillRes?.LocalizadName ?? "";
        Skill.InitUI(piece);
        picBan.InitUI(piece);
        (_races ??= new(UIHeroText)).Show(piece.Races, static (label, race) => label.InitUI(race));
        (_professions ??= new(UIHeroText2)).Show(piece.Professions, static (label, profession) => label.InitUI(profession));
        // Asking is offered only in the team mode. Without a battle context the comparison is with
        // null and gives false, so the button is hidden.
        Button_Askfor.SetActive(BattleStuff.BattleContext?.CreateInfo.Mode == BattleMode.VexmoorTeam);
    }
}
