/*
 * Hosts the two event pages and keeps their tabs in line with the events that are open. OpenUI
 * enters the hall state, which calls back to ShowUI; a new window gets its page there, and then
 * the tabs are checked. While visible, the screen listens for data changes, which may raise a
 * dialog before the page is switched, and for payments, which switch it without asking. If neither
 * event is open by then, the screen closes.
 */
namespace Vexmoor.Client;

/// <summary>The events screen: a tab for each event that is open, and the chosen one's page.</summary>
[ResourceConfig("UI/Prefabs/Hall/Activities/UIHallActivities")]
public sealed class UIHallActivities : UIMenu<UIHallActivities>
{
    public PageHost Panle = null!;
    public SceneObject btnFirstChargeActivity = null!;
    public SceneObject btnNoviceActivity = null!;

    private static ActivitiesDataMgr Events => ActivitiesDataMgr.Instance;

    /// <param name="arg">An <see cref="AttachTab"/>, or null for the first that is open.</param>
    public static void OpenUI(object? arg = null) => HallActivitiesState.Enter(arg);

    /// <summary>A screen that is only hidden comes back on the page that it showed.</summary>
    public static void ShowUI(object? arg)
    {
        // Has to be read before ShowWith: once the window exists, HasInstance no longer tells a
        // new one from one that was hidden.
        bool isNew = !HasInstance;
        ShowWith(window =>
        {
            if (isNew)
            {
                // Only a boxed uint matches, so an int of the same value is ignored, as is the tab
                // of a closed event.
                window.Panle.Show(arg is uint tab && IsOpen(tab) ? tab
                    : Events.IsFirstChargeActivityAvaliable ? AttachTab.FirstChargeActivity : AttachTab.NoviceActivity);
            }

            window.UpdateActivitiesBtn();
        });
    }

    public static void HideUI() => Existing?.OnClose();

    public void OnClose()
    {
        // GoBack is called only while this screen's state is the active one; otherwise it would
        // leave some other state.
        if (HallActivitiesState.IsInstanceActive)
        {
            HallState.GoBack();
        }

        Close();
    }

    protected override void OnVisable()
    {
        Events.DataChgDlg += UpdateActivitiesBtn;
        Events.OnPaySuccess += UpdateFirstChargeEntrace;
    }

    protected override void OnInvisable()
    {
        Events.DataChgDlg -= UpdateActivitiesBtn;
        Events.OnPaySuccess -= UpdateFirstChargeEntrace;
    }

    private static bool IsOpen(uint tab) => tab switch
    {
        AttachTab.FirstChargeActivity => Events.IsFirstChargeActivityAvaliable,
        AttachTab.NoviceActivity => Events.IsNoviceActivityAvaliable,
        _ => false,
    };

    private static void ShowAvaliableActivity(ButtonType answer)
    {
        // The dialog can be answered after the screen has been hidden, and then no page should be
        // switched.
        if (!IsVisable)
        {
            return;
        }

        // With neither event open, Find returns 0, the default of uint, which the next test takes
        // for None.
        uint tab = Array.Find([AttachTab.NoviceActivity, AttachTab.FirstChargeActivity], IsOpen);
        if (tab == AttachTab.None)
        {
            Instance.OnClose();
        }
        else
        {
            Instance.Panle.Show(tab);
        }
    }

    private void ShowOpenTabs()
    {
        btnFirstChargeActivity.SetActive(IsOpen(AttachTab.FirstChargeActivity));
        btnNoviceActivity.SetActive(IsOpen(AttachTab.NoviceActivity));
    }

    private void UpdateActivitiesBtn()
    {
        ShowOpenTabs();
        // The second condition keeps repeated data changes from raising another dialog while one
        // is still unanswered.
        if (!IsOpen(Panle.CurrentTab) && !UIPopupDialog.IsWaitingCallback(ShowAvaliableActivity))
        {
            UIPopupDialog.Open1(Localization.GetText("BattlePassport_Tips_14"),
                Localization.GetText(Events.IsActivityAvaliable ? "Activity_CurActivityEnd" : "Activity_NoActivity"),
                Localization.GetText("Common_Ok"), ShowAvaliableActivity);
        }
    }

    private void UpdateFirstChargeEntrace()
    {
        if (!Events.IsFirstChargeActivityAvaliable)
        {
            ShowOpenTabs();
            ShowAvaliableActivity(ButtonType.None);
        }
    }
}
