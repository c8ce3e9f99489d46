/*
 * Holds the tutorial's shared screen parts and the way to leave it. Initialize closes the tip and
 * decides whether the leave button shows at once; otherwise EnterOverView shows it later. Update
 * places and labels that button and records changes of the match's phase. The click mask is shared
 * by nodes through HoldClickMask, and AskToLeave holds the match while its question is open.
 */
namespace Vexmoor.Client;

/// <summary>The tutorial's layer over the match: the lessons' objects, the tip, the click mask and the way out.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Guide/GuidePanel", true)]
public sealed class GuidePanel : PrefabSingleton<GuidePanel>, IUpdate
{
    /// <summary>
    /// The key under which AskToLeave holds the match. Hold and Release must be given the same
    /// object.
    /// </summary>
    private static readonly object LeaveQuestion = new();

    public RectTransform Content = null!;
    public RectTransform ConfigContent = null!;
    public ButtonView Button_Leave = null!;
    public SceneObject ClickMask = null!;
    public UIGuideTipView TipView = null!;

    /// <summary>The leave button's place: in the corner, and beside the match's own buttons while those are shown.</summary>
    public RectTransform Corner = null!, BesideButtons = null!;

    private readonly HashSet<IGuideNode> _maskHolders = [];
    private RoundPhase _curPhase;

    public static void AskToLeave()
    {
        UISounds.Play("Sound/UI:leavecheeseboard");
        MatchPause.Hold(LeaveQuestion);
        UIPopupDialog.Open2(Localization.GetText("Common_Prompt"), Localization.GetText("Battle_GuideFinish_1"),
            Localization.GetText("Battle_GuideFinish_2"), Localization.GetText("Battle_GuideFinish_3"), static answer =>
            {
                // Released whatever the answer, or the match would stay held after a refusal.
                MatchPause.Release(LeaveQuestion);
                // The answer comes later, when the tutorial may already have ended, so IsGuide is
                // checked again.
                if (answer == ButtonType.Button1 && GuideManager.IsGuide)
                {
                    GuideManager.LeaveGuide();
                }
            });
    }

    public override void Initialize()
    {
        TipView.CloseView();
        Button_Leave.SceneObject.SetActive(GuideManager.GetGuideProgress() == GuideManager.GuideProgressState.Over);
    }

    public void EnterOverView() => Button_Leave.SceneObject.SetActive(true);

    public void OnClickLeaveButton() => AskToLeave();

    /// <summary>The mask is up while any node holds it.</summary>
    public void HoldClickMask(IGuideNode node, bool holds)
    {
        if (holds)
        {
            // A set counts a node once however often it holds, so a single release by that node is
            // enough.
            _maskHolders.Add(node);
        }
        else
        {
            _maskHolders.Remove(node);
        }

        ClickMask.SetActive(_maskHolders.Count > 0);
    }

    public void Update()
    {
        if (!GuideManager.HasInstance)
        {
            return;
        }

        // A zero scale of the settings panel is taken to mean that the match's own buttons are
        // folded away.
        bool isCornerFree = UIBattleInfoPanel.Instance.Rect_SetPanel.Transform.LocalScale == Vector3.Zero;
        Button_Leave.Transform.Position = (isCornerFree ? Corner : BesideButtons).Position;
        Button_Leave.Label!.Key = GuideManager.Instance.CurState == GuideManager.State.Over ? "Battle_GuideFinish_2" : "Lesson_Skip";
        RecordPhase(GuideMatch.Context);
    }

    private void RecordPhase(BattleContext match)
    {
        // Update calls this in every frame, so only a change of phase gets through. Battle in
        // round 3 is recorded as RoundBattle_3.
        if (match.CurPhase == _curPhase)
        {
            return;
        }

        _curPhase = match.CurPhase;
        if (_curPhase is RoundPhase.Prepare or RoundPhase.Battle)
        {
            string name = _curPhase == RoundPhase.Battle ? "RoundBattle_" : "RoundPrepar_";
            GuideManager.SendGuideNodeRecord(name + match.CurRound, GuideMgr.GuideState.Over);
        }
    }
}
