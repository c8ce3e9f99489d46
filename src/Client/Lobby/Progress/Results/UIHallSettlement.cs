/*
 * Runs the rating bar from the old standing to the new one, cup by cup. For each cup crossed, Run
 * has MoveBar drive the bar to its end, steps _cup to the neighbour, and plays ShowCupLvUp or
 * ShowCupLvDown, which puts the bar at the opposite end for the next stretch. A last MoveBar
 * covers the way within the final cup. The finished routine, a first tap and a visit with nothing
 * to animate all lead to ShowResult, which activates textCloseDes; from then on OnClose closes the
 * window.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// The first window after a ranked match: the rating runs along its bar, and the cup changes where the bar ends. A tap shows the result
/// at once, the next closes the window.
/// </summary>
[ResourceConfig("UI/Prefabs/Hall/Settlement/UIHallSettlement", true)]
public sealed class UIHallSettlement : UIMenu<UIHallSettlement>
{
    private const int TitleCount = 5;
    private const int SpeedMMR = 20;
    private const int MaxSpeedRatio = 5;

    public Text textCupTitle = null!;
    public Text textCupComment = null!;
    public Text textCupLv = null!;
    public Text textCupValue = null!;
    public Text textMMR = null!;
    public Image picCup = null!;
    public Image picSlider = null!;

    /// <summary>Shown when the result stands.</summary>
    public SceneObject textCloseDes = null!;

    public SceneObject Gathering = null!;
    public SceneObject Draining = null!;
    public SceneObject Lightning = null!;
    public SceneObject Dissolving = null!;
    public SceneObject Flash = null!;
    public SceneObject Landing = null!;
    public SceneObject Falling = null!;

    private CupChange _change = null!;
    /// <summary>
    /// The cup the bar stands in at this moment, which during the run may be neither the old nor
    /// the final one.
    /// </summary>
    private CupData _cup = null!;
    private uint _rating;
    private uint _barSound;
    private Routine? _running;

    private bool IsRise => _rating > _change.oldMMR;

    public static void OpenUI(object? arg = null) => IsVisable = true;

    public void OnClose()
    {
        if (textCloseDes.ActiveSelf)
        {
            Close();
            return;
        }

        // Stopped first, so that the routine can't move the bar or swap the cup after the result
        // is drawn.
        _running?.Stop();
        StopBarSound();
        Tween.KillAll(picCup.Transform);
        // The tap may come while the cup is shrunk to nothing between two pictures.
        picCup.Transform.LocalScale = Vector3.One;
        ShowResult();
    }

    protected override void OnVisable()
    {
        BackKey.Add(OnClose);
        CSNtfPvpStatus? status = PvpStatusManager.Instance.PvpStatuDatas;
        _rating = status?.Stat?.MMR ?? SelfPlayerInfo.Instance.PlayerInfo.MMR;
        _change =
            CupDataMgr.Instance.CalcCupChangeProgress(SpeedMMR, MaxSpeedRatio, status?.MMRChangeOne ?? 0, status?.MMRCupAdd ?? 0, _rating);
        _cup = _change.oldCurrentCupData;
        if (_change.isMaxCup || _rating == _change.oldMMR)
        {
            ShowResult();
            return;
        }

        textCupTitle.Value = RandomText(IsRise ? "Settlement_CupLvUP_" : "Settlement_CupLvDown_");
        textCupComment.Value = RandomText("Settlement_Comment_");
        textMMR.Value = "0";
        var before = new CupStanding(_cup, _change.oldMMR);
        ShowCup(before);
        picSlider.FillAmount = before.IsTop ? 1 : before.Fill;
        StartRoutine(ref _running, Run());
    }

    protected override void OnInvisable()
    {
        BackKey.Remove(OnClose);
        StopBarSound();
    }

    /// <summary>
    /// Picks one of five texts, whose keys end in 0 to 4.
    /// </summary>
    private static string RandomText(string prefix) => Localization.GetTextSimple(prefix + EngineRandom.Range(0, TitleCount));

    private IEnumerator Run()
    {
        StartBarSound();
        SceneObject sparks = IsRise ? Gathering : Draining;
        if (_change.cupChangeCount == 0)
        {
            yield return Wait.Seconds(0.2f);
            sparks.SetActive(true);
            yield return Wait.Seconds(0.2f);
        }
        else if (IsRise)
        {
            UISounds.Play("Sound/UI/rankpartcollect");
            yield return Wait.Seconds(0.2f);
        }

        sparks.SetActive(true);
        // For a rise over two cups the bar fills, restarts at 0 in the next cup, fills again,
        // restarts, and then goes on to newNorMMR. A fall runs it to 0 and restarts it at 1.
        for (int crossed = 0; crossed < _change.cupChangeCount; crossed++)
        {
            yield return MoveBar(IsRise ? 1 : 0);
            StopBarSound();
            // Neighbouring cups must have consecutive ids. _cup changes before the animation,
            // since DropCup and the texts read the new cup from it.
            _cup = CupDataMgr.Instance.GetCupDataByCupID(IsRise ? _cup.Cup + 1 : _cup.Cup - 1)!;
            yield return IsRise ? ShowCupLvUp() : ShowCupLvDown();
            StartBarSound();
        }

        yield return MoveBar(_change.newNorMMR);
        StopBarSound();
        ShowResult();
    }

    private IEnumerator MoveBar(float end)
    {
        // The exact comparison works because MoveTowards lands on its target without overshooting.
        // The end has to be a fill the bar can hold, from 0 to 1.
        while (picSlider.FillAmount != end)
        {
            yield return null;
            // A tenth of ratioMMR is the share of the bar covered each second: at 5, a whole bar
            // takes 2 seconds.
            picSlider.FillAmount = Mathf.MoveTowards(picSlider.FillAmount, end, Time.Delta * _change.ratioMMR / 10);
            var floor = CupStanding.Of(_cup);
            // A cup that starts at 1000 and spans 100 gives 1045 at a fill of 0.45.
            uint reached = floor.Rating + (uint)(floor.Span * picSlider.FillAmount);
            // Keeps rounding from showing a rating outside the way between old and new. Min and
            // Max order the bounds, as a fall has the new rating below the old.
            uint shown = Math.Clamp(reached, Math.Min(_rating, _change.oldMMR), Math.Max(_rating, _change.oldMMR));
            textCupValue.Value = (floor with { Rating = shown }).ValueText;
            // Widened to long, because on a fall the unsigned difference would wrap: 990 - 1000
            // has to give -10.
            textMMR.ShowChange((long)shown - _change.oldMMR);
        }
    }

    private IEnumerator ShowCupLvUp()
    {
        UISounds.Play("Sound/UI/rankelectric");
        Lightning.Replay();
        picCup.Transform.TweenScale(new Vector3(1.15f), 1.8f);
        yield return Wait.Seconds(1.8f);
        UISounds.Play("Sound/UI/rankiconfly");
        picCup.Transform.TweenScale(Vector3.Zero, 0.6f).SetEase(Ease.InBack);
        yield return Wait.Seconds(0.6f);
        Flash.Replay();
        yield return Wait.Seconds(0.15f);
        UISounds.Play("Sound/UI/rankiconfall");
        DropCup();
        yield return Wait.Seconds(0.1f);
        Landing.Replay();
        yield return Wait.Seconds(0.12f);
        // The picture has changed in DropCup already; the name and the value follow once the cup
        // has landed.
        ShowCup(CupStanding.Of(_cup));
        picSlider.FillAmount = 0;
    }

    private IEnumerator ShowCupLvDown()
    {
        UISounds.Play("Sound/UI/rankiconfly");
        yield return Wait.Seconds(0.3f);
        Dissolving.Replay();
        picCup.Transform.TweenScale(Vector3.Zero, 0.6f).SetEase(Ease.InBack);
        yield return Wait.Seconds(0.97f);
        UISounds.Play("Sound/UI/rankicondown");
        DropCup();
        Dissolving.SetActive(false);
        Falling.Replay();
        yield return Wait.Seconds(0.25f);
        var floor = CupStanding.Of(_cup);
        // A fall enters the lower cup from above, so the value starts at the score where the next
        // cup begins, to match the full bar.
        ShowCup(floor with { Rating = floor.Next.Score });
        picSlider.FillAmount = 1;
        yield return Wait.Seconds(0.75f);
    }

    /// <summary>
    /// Called when the old picture has shrunk to nothing, so the swap itself isn't seen; the new
    /// one drops from 1.8 times its size.
    /// </summary>
    private void DropCup()
    {
        picCup.Sprite = CupStanding.Of(_cup).Picture;
        picCup.Transform.TweenScale(Vector3.One, 0.3f).From(new Vector3(1.8f)).SetEase(Ease.OutBack);
    }

    private void ShowCup(CupStanding standing)
    {
        picCup.Sprite = standing.Picture;
        textCupLv.Value = standing.Name;
        textCupValue.Value = standing.ValueText;
    }

    private void ShowResult()
    {
        Gathering.SetActive(false);
        Draining.SetActive(false);
        // Taken from _rating, not from _cup, which may still be a cup on the way when a tap cuts
        // the run short.
        ShowCup(CupStanding.Of(_rating));
        picSlider.FillAmount = _change.isMaxCup ? 1 : _change.newNorMMR;
        textMMR.ShowChange(_change.mmrTemp);
        textCloseDes.SetActive(true);
    }

    private void StartBarSound() => _barSound = AudioManager.Instance?.PlaySound("Sound/UI/rankbar") ?? 0;

    /// <summary>
    /// May be called when the sound has already stopped or never started, as OnInvisable does after
    /// a finished run.
    /// </summary>
    private void StopBarSound() => AudioManager.Instance?.StopSound(_barSound);
}
