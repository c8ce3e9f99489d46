/*
 * Plays a match's star gain from the standing before it to the one after it. _level and _stars
 * hold what is on display, and RefreshPassportSlider draws from them, so they are set before each
 * call. ShowPassportAnim gets its start from the pass and adds the gain in segments that stop at
 * level boundaries, while ShowEnd takes the final standing straight from the status. Both do
 * nothing when Counts refuses the match, and both finish with ShowSums.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Counts the battle stars of a match into the pass.</summary>
public sealed class PassProgressPanel : Component
{
    private const float SegmentSeconds = 3;

    public Text TxtCurPassportLv = null!;
    public Image PassportSlider = null!;
    public Text TxtPassportSlider = null!;
    public Text TxtPassportWeek = null!;
    public Text TxtCurPvpStar = null!;

    private uint _level;
    private uint _stars;

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    private bool IsTop => _level >= Pass.MaxLv;

    /// <summary>Leaving a level costs the stars of the next one's row.</summary>
    private uint NeededStars => Pass.GetBPLvData(_level + 1)?.BattleStar ?? 0;

    /// <summary>Shows nothing outside a season of the pass, and after a match of a mode without stars.</summary>
    public IEnumerator ShowPassportAnim(CSNtfPvpStatus status)
    {
        if (!Counts(status))
        {
            yield break;
        }

        Pass.GetPassportStartData(status.PassportLevel, status.CurrencyStar, status.ChangeStar, out _level, out _stars);
        SceneObject.SetActive(true);
        RefreshPassportSlider();
        yield return Wait.Seconds(1);
        for (uint left = status.ChangeStar; left > 0;)
        {
            // Kept apart from _stars, which the callback overwrites with this start plus the
            // amount reached so far.
            uint before = _stars;
            // Stops at the level's end: with 80 of 100 stars and 50 gained, the segments are 20
            // and then 30 on the next level. At the top, or when the row asks for no more than is
            // held, the whole rest goes at once, which also keeps the unsigned subtraction from
            // wrapping.
            uint segment = IsTop || NeededStars <= before ? left : Math.Min(left, NeededStars - before);
            left -= segment;
            yield return ProgressLooks.Count(segment, SegmentSeconds, reached =>
            {
                _stars = before + reached;
                RefreshPassportSlider();
            });
            if (!IsTop && _stars == NeededStars)
            {
                _level++;
                _stars = 0;
                RefreshPassportSlider();
            }
        }

        ShowSums(status);
    }

    /// <summary>The same without the counting.</summary>
    public void ShowEnd(CSNtfPvpStatus status)
    {
        if (!Counts(status))
        {
            return;
        }

        _level = status.PassportLevel;
        _stars = status.CurrencyStar;
        SceneObject.SetActive(true);
        RefreshPassportSlider();
        ShowSums(status);
    }

    /// <summary>
    /// A mode without configuration yields null, which is not true, and so does not count.
    /// </summary>
    private static bool Counts(CSNtfPvpStatus status) =>
        Pass.Period != 0 && status.PassportLevel != 0 && CfgDataMgr.Instance.GetModeDataCfgInfo(status.Mode)?.ChangeBattleStar == true;

    private void ShowSums(CSNtfPvpStatus status)
    {
        // The gain includes the extra stars: 12 with 4 extra is written as 8+(4).
        uint plain = status.ChangeStar - status.ExtraStar;
        TxtPassportWeek.SetKey("BattlePassport_14", NumberText.Progress(status.WeekStar, Pass.WeekSraeLimir));
        TxtCurPvpStar.SetKey("BattlePassport_15", status.ExtraStar > 0 ? $"{plain}+({status.ExtraStar})" : $"{plain}");
    }

    private void RefreshPassportSlider()
    {
        TxtCurPassportLv.SetKey("Team_26", _level);
        // A missing row makes NeededStars 0; the minimum of 1 avoids dividing by it.
        PassportSlider.FillAmount = IsTop ? 1 : _stars / (float)Math.Max(1, NeededStars);
        TxtPassportSlider.Value = IsTop ? NumberText.Exact(_stars) : NumberText.Progress(_stars, NeededStars);
    }
}
