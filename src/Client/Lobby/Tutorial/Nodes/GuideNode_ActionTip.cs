using System.Collections;
using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

/// <summary>Shows a tip until the player has done what it asks. A strong one holds the match, so it can only wait for a touch.</summary>
public sealed class GuideNode_ActionTip : CheckedNode
{
    private const float StrongDelay = 0.2f;

    /// <summary>When one of them stops holding, the node withdraws and starts over.</summary>
    public List<IActiveView?> WeakSwitchChecks = [];

    /// <summary>Makes the node weak: the match goes on and takes touches, and the tip gives way to a strong one.</summary>
    public bool IsCloseBlock;
    public UINoviceTipConfig? NoviceTipConfig;
    public List<IDateSet> EnterSets = [];
    public List<IDateSet> LeaveSets = [];

    public GuideNode_ActionTip() => IsMustStep = true;

    private static UIGuideTipView TipView => UIGuideTipView.Instance;

    private static bool IsStrongTipOpen => TipView is { IsOpen: true, IsWeakTip: false };

    public override IEnumerator Enter()
    {
        NoviceTipConfig?.SceneObject.SetActive(false);
        yield return new GuideMultiCheck().Run(StartUpChecks);
        while (!CheckContinuedCondition() || IsStrongTipOpen)
        {
            yield return null;
        }

        if (!IsCloseBlock)
        {
            if (Key != "")
            {
                GuideManager.SendGuideNodeRecord(Key, GuideMgr.GuideState.Over);
            }

            GuidePanel.Instance.HoldClickMask(this, true);
        }

        yield return Apply(EnterSets);
        yield return ShowTip();
        yield return Run();
    }

    public override IEnumerator Run()
    {
        if (!IsCloseBlock)
        {
            yield return Wait.Seconds(StrongDelay);
        }

        var checks = new GuideMultiCheck();
        Routine checking = GuideManager.Instance.StartRoutine(checks.Run(OverChecks));
        while (!checks.IsOver)
        {
            if (!CheckContinuedCondition())
            {
                Clear();
                checking.Stop();
                GuideManager.Instance.StartRoutine(Enter());
                yield break;
            }

            // Another node's tip has replaced this one and has gone again.
            yield return NoviceTipConfig != null && !TipView.IsOpen ? ShowTip() : null;
        }

        yield return Leave();
    }

    public override IEnumerator Leave()
    {
        yield return Apply(LeaveSets);
        Clear();
        ReportOver();
    }

    public bool CheckContinuedCondition() =>
        !(IsCloseBlock && IsStrongTipOpen) && ActiveView.AllHold(WeakSwitchChecks) && !(IsCloseBlock && MustGiveWay());

    /// <summary>Withdraws the node's tip and its click mask.</summary>
    public void Clear()
    {
        GuidePanel.Instance.HoldClickMask(this, false);
        NoviceTipConfig?.SceneObject.SetActive(false);
        if (NoviceTipConfig != null && TipView.ViewData == NoviceTipConfig.NoviceData)
        {
            TipView.CloseView();
        }
    }

    private bool MustGiveWay() => NoviceTipConfig is { } tip && (TipView.ViewData?.Rank > tip.NoviceData.Rank || !tip.CanPoint);

    private IEnumerator ShowTip()
    {
        if (NoviceTipConfig != null)
        {
            NoviceTipConfig.SceneObject.SetActive(true);
            yield return TipView.FreshView(NoviceTipConfig.NoviceData, isWeakTip: IsCloseBlock);
        }
    }
}
