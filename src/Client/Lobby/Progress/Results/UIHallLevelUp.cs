/*
 * Plays a match's experience gain as one routine: Run waits for the entrance, counts ChangeExp
 * level by level, and DoFinish adds the candy and the pass before it shows goContinue. _level,
 * _exp and _counted hold the point the count has reached, and RefreshLvUI draws the level, the bar
 * and the texts from them. goContinue also marks that everything is shown. Until it is active, a
 * tap or the back key runs ShowEnd, which stops the routine and writes the final values;
 * afterwards the same input closes the window.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// Counts a match's experience into the account's level, then the candy of the new levels and the stars of the pass. A tap shows the
/// end of it all at once.
/// </summary>
[ResourceConfig("UI/Prefabs/Hall/Settlement/UIHallLevelUp", true)]
public sealed class UIHallLevelUp : UIMenu<UIHallLevelUp>
{
    private const float OnceMinTime = 1;
    /// <summary>
    /// These two bound the time of one segment, the part of the gain that falls within one level,
    /// not of the whole count.
    /// </summary>
    private const float OnceMaxTime = 3;
    private const float SparkSeconds = 0.5f;
    private const float SparkSwerve = 0.45f;

    public SceneObject TxtTitle = null!;
    public SceneObject Medal = null!;
    public Text TxtCurLv = null!;
    public Text TxtExpAdd = null!;
    public Image ImgLvPro = null!;
    public Text TxtExpPro = null!;
    public SceneObject goExpBg = null!;
    public Text TxtWeeklyExp = null!;
    public SceneObject goCandy = null!;
    public Text TxtCandy = null!;
    public PassProgressPanel PassportObj = null!;
    public SceneObject goContinue = null!;

    // The effects: the entrance, the new level, the full bar, the spark that flies from there to the level, and its arrival.
    public SceneObject PSNode1 = null!;
    public SceneObject PSNode2 = null!;
    public SceneObject PSNode3 = null!;
    public SceneObject PSNode4 = null!;
    public SceneObject PSNode5 = null!;

    private CSNtfPvpStatus _status = null!;
    private uint _level;
    private uint _exp;
    /// <summary>
    /// The part of ChangeExp shown so far. Unlike _exp, it runs on through a new level.
    /// </summary>
    private uint _counted;
    private uint _tickSound;
    private Routine? _running;

    private static CfgDataMgr Tables => CfgDataMgr.Instance;

    /// <summary>
    /// The experience that fills the bar at _level; 0 when the table has no such level, which ends
    /// the loop in Run.
    /// </summary>
    private uint NeedExp => Tables.GetAccountLevelData(_level)?.NeedExp ?? 0;

    /// <summary>Each level that was reached brings some.</summary>
    private uint Candy => (uint)_status.LevelUpAward.Where(award => award.Id == _status.LevelUpAward[0].Id).Sum(award => award.Count);

    private bool IsTop => _level >= Tables.MaxAccountLv;

    public static void OpenUI(object? arg = null) => IsVisable = true;

    public void OnClickContinue()
    {
        if (goContinue.ActiveSelf)
        {
            Close();
        }
        else
        {
            ShowEnd();
        }
    }

    public void ShowEnd()
    {
        if (goContinue.ActiveSelf)
        {
            return;
        }

        // The routine has to stop before the final values are set, or its next step would
        // overwrite them.
        _running?.Stop();
        // Count stops its looping sound only when it runs to its end, so a count that is cut short
        // needs this.
        AudioManager.Instance?.StopSound(_tickSound);
        Tween.KillAll(Medal);
        Medal.Transform.LocalScale = Vector3.One;
        PSNode4.SetActive(false);
        // Compared before _level is overwritten. If the count had already reached the last level,
        // the effect isn't played again.
        bool isNewLevel = _level < _status.Level;
        _level = _status.Level;
        _exp = _status.CurrencyExp;
        _counted = _status.ChangeExp;
        RefreshLvUI();
        if (isNewLevel)
        {
            ShowNewLevel();
        }

        TxtExpAdd.SceneObject.SetActive(true);
        goExpBg.SetActive(true);
        TxtWeeklyExp.SceneObject.SetActive(true);
        goCandy.SetActive(Candy > 0);
        TxtCandy.Value = $"+{Candy}";
        PassportObj.ShowEnd(_status);
        goContinue.SetActive(true);
    }

    protected override void OnVisable()
    {
        BackKey.Add(OnClickContinue);
        SelfPlayerInfo self = SelfPlayerInfo.Instance;
        // Without a match, the player's present level and experience are shown and ChangeExp stays
        // unset, so there is no gain to count.
        _status = PvpStatusManager.Instance.PvpStatuDatas ?? new CSNtfPvpStatus
        {
            Level = self.PlayerInfo.Level,
            CurrencyExp = self.PlayerInfo.CurExp,
            WeekExp = (uint)self.playerProperty.GetProperty(PropertyType.PROPERTY_WEEKEXPCOUNT),
        };
        Tables.GetAccountStartData(_status.Level, _status.CurrencyExp, _status.ChangeExp, out _level, out _exp);
        TxtWeeklyExp.SetKey("LvUp_1", NumberText.Of(_status.WeekExp), NumberText.Of(Tables.CommonCfgInfo.WeekExpLimit));
        RefreshLvUI();
        StartRoutine(ref _running, Run());
    }

    protected override void OnInvisable()
    {
        BackKey.Remove(OnClickContinue);
        AudioManager.Instance?.StopSound(_tickSound);
    }

    private IEnumerator Run()
    {
        yield return DoEnter();
        // The second condition ends the count at a full bar of the top level. The segment would be
        // 0 there, and the loop would never finish.
        while (_counted < _status.ChangeExp && NeedExp > _exp)
        {
            // With 80 of 100 filled and a gain of 50, the first segment is 20 and brings a new
            // level; the next takes the other 30 if that level needs more. The first would last 20
            // * 3 / 100 = 0.6 seconds, raised to 1.
            uint segment = Math.Min(NeedExp - _exp, _status.ChangeExp - _counted);
            uint expBefore = _exp;
            uint countedBefore = _counted;
            // The callback adds to the values from before the segment, because reached is the
            // running total within it, not a step.
            yield return Count(segment, Math.Clamp(segment * OnceMaxTime / NeedExp, OnceMinTime, OnceMaxTime), reached =>
            {
                _exp = expBefore + reached;
                _counted = countedBefore + reached;
                RefreshLvUI();
            });
            if (_exp == NeedExp && !IsTop)
            {
                yield return ShowLevelUp();
            }
        }

        yield return DoFinish();
    }

    private IEnumerator DoEnter()
    {
        yield return Wait.Seconds(0.25f);
        UISounds.Play("Sound/UI/expgetpopup");
        PSNode1.SetActive(true);
        yield return Wait.Seconds(0.1f);
        TxtExpAdd.SceneObject.SetActive(true);
        yield return Wait.Seconds(0.5f);
        goExpBg.SetActive(true);
        yield return Wait.Seconds(1);
    }

    private IEnumerator ShowLevelUp()
    {
        PSNode3.Replay();
        yield return Wait.Seconds(0.03f);
        yield return FlySpark(PSNode3.Transform.Position, TxtCurLv.Transform.Position);
        UISounds.Play("Sound/UI/explevelup");
        PSNode5.Replay();
        yield return Wait.Seconds(0.13f);
        // The two loops swell the medal and shrink it again, 0.25 seconds each. The wait below
        // puts the new level at the peak.
        Medal.Transform.TweenScale(new Vector3(1.25f), 0.25f).SetLoops(2, LoopKind.Yoyo);
        yield return Wait.Seconds(0.25f);
        _level++;
        _exp = 0;
        RefreshLvUI();
        ShowNewLevel();
        yield return Wait.Seconds(0.5f);
    }

    private void ShowNewLevel()
    {
        PSNode2.Replay();
        TxtTitle.Replay();
    }

    private IEnumerator FlySpark(Vector3 start, Vector3 end)
    {
        float swerve = SparkSwerve * Vector2.Distance(start.AsVector2(), end.AsVector2());
        // The control point lies up to 0.45 of the distance from the start on each axis: for 2
        // units, between -0.9 and 0.9. Each flight so takes another curve.
        Vector3 control = start + new Vector3(EngineRandom.Range(-swerve, swerve), EngineRandom.Range(-swerve, swerve), 0);
        PSNode4.SetActive(true);
        for (float t = 0; t < 1; t += Time.Delta / SparkSeconds)
        {
            // The nested lerps give a quadratic Bezier curve that leaves start at t = 0 and nears
            // end as t approaches 1.
            PSNode4.Transform.Position = Vector3.Lerp(Vector3.Lerp(start, control, t), Vector3.Lerp(control, end, t), t);
            yield return null;
        }

        PSNode4.SetActive(false);
    }

    private IEnumerator DoFinish()
    {
        TxtWeeklyExp.SceneObject.SetActive(true);
        yield return Wait.Seconds(0.25f);

        if (Candy > 0)
        {
            goCandy.SetActive(true);
            yield return Count(Candy, 1.5f, reached => TxtCandy.Value = $"+{reached}");
        }

        yield return PassportObj.ShowPassportAnim(_status);
        goContinue.SetActive(true);
    }

    private IEnumerator Count(uint amount, float seconds, Action<uint> show)
    {
        _tickSound = AudioManager.Instance?.PlayLoopSound("Sound/UI/click") ?? 0;
        yield return ProgressLooks.Count(amount, seconds, show);
        AudioManager.Instance?.StopSound(_tickSound);
    }

    private void RefreshLvUI()
    {
        // The extra part is counted last: with ChangeExp 120 and ExtraExp 20, a count of 90 reads
        // +90 and one of 110 reads +100(+10). The subtraction is unsigned, so ExtraExp must not
        // exceed ChangeExp.
        uint plain = _status.ChangeExp - _status.ExtraExp;
        TxtCurLv.Value = _level.ToCachedString();
        ImgLvPro.FillAmount = NeedExp == 0 ? 0 : _exp / (float)NeedExp;
        TxtExpPro.Value = IsTop ? NumberText.Exact(_exp) : NumberText.Progress(_exp, NeedExp);
        TxtExpAdd.Value = _counted > plain ? $"+{plain}(+{_counted - plain})" : $"+{_counted}";
    }
}
