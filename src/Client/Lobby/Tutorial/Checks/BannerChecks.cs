/*
 * Guide checks that wait for a banner event of UITopTipWindow. EventCheck calls Subscribe, waits
 * until OnBanner has set IsTrigger, lets Delay pass and then unsubscribes.
 */
namespace Vexmoor.Client.Guide;

/// <summary>Over when a banner has had its time.</summary>
public abstract class BannerCheck : EventCheck
{
    /// <summary>-1 takes the banner of any round.</summary>
    public int RoundCount = -1;

    /// <summary>
    /// With RoundCount 2, a banner in round 1 changes nothing and one in round 2 triggers. The |=
    /// keeps a trigger once set, whatever banner follows.
    /// </summary>
    protected void OnBanner() => IsTrigger |= RoundCount == -1 || RoundCount == GuideMatch.Context.CurRound;
}

public sealed class GameStartTipOver : BannerCheck
{
    protected override float Delay => 1;

    protected override Action Subscribe()
    {
        UITopTipWindow source = UITopTipWindow.Instance;
        source.GameStartEvent += OnBanner;
        return () => source.GameStartEvent -= OnBanner;
    }
}

public sealed class RoundStartTipOver : BannerCheck
{
    /// <summary>
    /// Seconds counted from the banner's event; at 0 or less EventCheck skips the wait.
    /// </summary>
    public float DelayTime = 1.5f;

    protected override float Delay => DelayTime;

    protected override Action Subscribe()
    {
        UITopTipWindow source = UITopTipWindow.Instance;
        source.RoundStartEvent += OnBanner;
        return () => source.RoundStartEvent -= OnBanner;
    }
}

public sealed class BattleRoundTip : BannerCheck
{
    protected override float Delay => 0.8f;

    protected override Action Subscribe()
    {
        // Held in a local so that the handler is removed from the same window it was added to.
        UITopTipWindow source = UITopTipWindow.Instance;
        source.BattleStartEvent += OnBanner;
        return () => source.BattleStartEvent -= OnBanner;
    }
}
