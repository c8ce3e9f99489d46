/*
 * Fills the player's side of the match table in one call to Show. Place, figure and rank come from
 * the match's SelfCampData, so they are there for old matches too. Awards, weekly sums and the
 * rating change come from PvpStatusManager, and are read only when NormalPvpShow is set. PopAwards
 * then runs as a routine and clones the Award cell once for each item.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>The player's own side of a match's table: place, figure, rank and the awards, which pop in one by one.</summary>
[NeedsRect]
public sealed class ResultStage : Component
{
    private const float AwardsDelay = 1.1f;
    private const float AwardSeconds = 0.08f;
    private const int MostAwards = 5;

    public Text Place = null!;
    public SceneObject RibbonWin = null!;
    public SceneObject RibbonLoss = null!;
    public Text[] Modes = [];
    public ModelView Figure = null!;
    public SceneObject Confetti = null!;
    public Image CupPicture = null!;
    public Text CupName = null!;
    public Text CupChange = null!;
    public Text CupNote = null!;
    public Image CupFill = null!;
    public Text CupValue = null!;
    public SceneObject Awards = null!;
    public UIGoodsItem Award = null!;
    public SceneObject NoAwards = null!;
    public Text WeekCandy = null!;
    public Text WeekLimit = null!;

    public void Show(PvpCombatSettlement match)
    {
        // Can be null for a fresh match as well, so the parts below test status and not the flag.
        CSNtfPvpStatus? status = match.NormalPvpShow ? PvpStatusManager.Instance.PvpStatuDatas : null;
        Array.ForEach(Modes, label => label.Key = $"Mode_Type_{(int)match.Mode}");
        Awards.SetActive(status != null);
        if (match.SelfCampData is { } own)
        {
            // Rank counts from 0, and camps are counted once, so that two rows of a pair are one
            // competitor. Of 8 camps, rank 3 is in the upper half (6 < 8) and rank 4 is not (8 < 8
            // fails).
            ShowPlace(own, isUpperHalf: 2 * own.Rank < match.ListCampData.DistinctBy(line => line.Camp).Count(), match.NormalPvpShow);
            ShowCup(own.PlayerStat, status);
            CupNote.Value =
                match.NormalPvpShow ? own.PlayerStat.UsrName : $"{own.PlayerStat.UsrName} · {UIHistoryCombatSettlement.DateOf(match)}";
        }

        if (status != null)
        {
            WeekCandy.Value = NumberText.Of(status.EvalWeekMoney);
            WeekLimit.SetKey("Result_WeekLimit", NumberText.Of(status.EvalWeekMoneyLimit));
            // Match awards come first, so when there are more than five in all, level-up awards
            // are the first to be dropped.
            StartRoutine(PopAwards([.. status.Award.Concat(status.LevelUpAward).AsGoods().Take(MostAwards)]));
        }
    }

    private void ShowPlace(CampData own, bool isUpperHalf, bool isFresh)
    {
        // Ranks 0 to 2 have texts of their own, Result_Place_1 to Result_Place_3; rank 3 uses the
        // general text with the number 4.
        Place.Value = Localization.GetText(own.Rank < 3 ? $"Result_Place_{own.Rank + 1}" : "Result_Place", own.Rank + 1);
        Place.Color = Theme.Color(isUpperHalf ? "mark.number" : "text.main");
        RibbonWin.SetActive(isUpperHalf);
        RibbonLoss.SetActive(!isUpperHalf);
        Confetti.SetActive(isUpperHalf && isFresh);
        Figure.ShowAvatar(own.PlayerStat.ChessPlayer);
    }

    private void ShowCup(CSDTPvpPlayerStat own, CSNtfPvpStatus? status)
    {
        // Rated by the match's own line and not by the player's current rating, so a match from
        // the history keeps its standing.
        var standing = CupStanding.Of(own.MMR);
        CupPicture.Sprite = standing.Picture;
        CupName.Value = standing.Name;
        CupValue.Value = standing.ValueText;
        CupFill.FillAmount = standing.IsTop ? 1 : standing.Fill;
        // Without a status the change label is left untouched.
        if (status != null && PvpStatusManager.Instance.ShowSettlement())
        {
            CupChange.ShowChange(status.MMRChangeOne + status.MMRCupAdd);
        }
    }

    /// <summary>
    /// Five awards pop in at about 1.1, 1.18, 1.26, 1.34 and 1.42 seconds.
    /// </summary>
    private IEnumerator PopAwards(GoodsData[] awards)
    {
        // Set before the wait, so that the note for no awards does not come late.
        NoAwards.SetActive(awards is []);
        yield return Wait.Seconds(AwardsDelay);
        foreach (GoodsData goods in awards)
        {
            SceneObject cell = Award.SceneObject.Clone(Award.Transform.Parent);
            // Makes the copy visible even if the cell it is cloned from is kept inactive.
            cell.SetActive(true);
            cell.GetComponent<UIGoodsItem>()!.InitUI(goods, bDefCB: true);
            UISounds.Play("Sound/UI/equipget");
            yield return Wait.Seconds(AwardSeconds);
        }
    }
}
