/*
 * Asks one question at a time in a window that follows its target and holds the match paused
 * meanwhile. OpenView either confirms at once or hands the question to FreshView, which shows it.
 * LateUpdate keeps the window beside the target. Every way of ending a question goes through Take,
 * which resets the view and returns the question, so that the caller can run the fitting callback.
 */
namespace Vexmoor.Client;

/// <summary>Asks a new player to confirm an act of the match. A question that is taken away counts as cancelled.</summary>
[ResourceConfig("UI/Prefabs/Guide/UISecondaryPopupView", true)]
public sealed class UISecondaryPopupView : UIMenu<UISecondaryPopupView>, ILateUpdate
{
    public RectTransform Rect_PopupWindow = null!;
    public Text Text_Content = null!;
    public UIImageSwitch ImageSwitch_Target = null!;
    public Button Button_Confirm = null!;
    public Text Text_Confirm = null!;
    public Button Button_Cancel = null!;
    public Toggle Toggle_NeverNoTip = null!;

    /// <summary>
    /// The open question; null means closed, and IsOpen relies on that.
    /// </summary>
    private SecondaryPopupViewData? _viewData;

    public bool IsOpen => _viewData != null;

    /// <summary>Confirms inside this call for a player who need not be asked. The arguments fill the question's text.</summary>
    public static void OpenView(SecondaryPopupViewData? viewData, params object?[] textArgs)
    {
        if (viewData == null)
        {
            return;
        }

        if (CheckExitTipRecord(viewData.Key)
            || SelfPlayerInfo.Instance.PlayerInfo.CompetitionCnt >= BattleConfig.Instance.CloseGuideCompetitionCnt)
        {
            viewData.ConfirmCallback?.Invoke();
        }
        else
        {
            CreateInstance();
            Instance.FreshView(viewData, textArgs);
        }
    }

    /// <summary>
    /// A question with an empty key is never remembered, and its toggle is hidden in FreshView.
    /// </summary>
    public static bool CheckExitTipRecord(string key) => key != "" && Preferences.GetInt(key, 0) == 1;

    public bool IsAsking(SecondaryPopupViewData question) => _viewData == question;

    public void FreshView(SecondaryPopupViewData viewData, params object?[] textArgs)
    {
        // A different question cancels the open one first. The same question is only refreshed,
        // without a callback.
        if (viewData != _viewData)
        {
            CloseView();
        }

        _viewData = viewData;
        // Comes after CloseView, whose Take releases the hold.
        MatchPause.Hold(this);
        ImageSwitch_Target.SetImage((int)viewData.TargetShape);
        ImageSwitch_Target.RectTransform.Size = viewData.ShapeSize;
        Text_Content.Value = Localization.GetText(viewData.localContentKey, textArgs);
        Text_Confirm.Key = viewData.ConfirmKey;
        Toggle_NeverNoTip.SceneObject.SetActive(viewData.Key != "");
        SceneObject.SetActive(true);
        // The texts have just changed, so the layout is rebuilt before Follow positions the window
        // and keeps it on screen.
        Layout.RebuildNow(Rect_PopupWindow);
        Follow(viewData);
    }

    /// <summary>Cancels an open question, without remembering the toggle.</summary>
    public void CloseView() => Take()?.CancelCallback?.Invoke();

    public void OnClickConfirmButton()
    {
        // Must precede Take, which clears both the question and the toggle that are read here.
        SaveTipRecord();
        // The view is already closed when the callback runs, so a callback may open the next
        // question without cancelling this one.
        Take()?.ConfirmCallback?.Invoke();
    }

    public void OnClickCancelButton()
    {
        SaveTipRecord();
        CloseView();
    }

    public void SaveTipRecord()
    {
        if (_viewData is { Key: not "" } data && Toggle_NeverNoTip.Value)
        {
            Preferences.SetInt(data.Key, 1);
        }
    }

    public void LateUpdate()
    {
        if (_viewData is not { Target: { } target })
        {
            return;
        }

        // A target that is destroyed, hidden or scaled to zero ends the question as the cancel
        // button would, toggle included.
        if (target is { IsAlive: true, ActiveInHierarchy: true } && target.Transform.WorldScale != Vector3.Zero)
        {
            Follow(_viewData);
        }
        else
        {
            OnClickCancelButton();
        }
    }

    /// <summary>
    /// Brings the window into its closed state; the returned question is dropped and no callback
    /// runs.
    /// </summary>
    protected override void OnInitialize() => Take();

    protected override void OnUninitialize() => MatchPause.Release(this);

    protected override void OnVisable() => BackKey.Add(CloseView);

    protected override void OnInvisable() => BackKey.Remove(CloseView);

    private SecondaryPopupViewData? Take()
    {
        SecondaryPopupViewData? data = _viewData;
        _viewData = null;
        MatchPause.Release(this);
        Toggle_NeverNoTip.SetSilently(false);
        SceneObject.SetActive(false);
        return data;
    }

    private void Follow(SecondaryPopupViewData data)
    {
        // A target in the scene is converted by UIBattleEffectRoot, while one in the UI only loses
        // its depth. Without a target the offsets count from zero.
        Vector3 point = data.Target?.Transform switch
        {
            RectTransform rect => rect.Middle with { Z = 0 },
            { } inScene => UIBattleEffectRoot.FromScene(inScene.Position),
            null => Vector3.Zero,
        };
        ImageSwitch_Target.Transform.Position = point + data.TargetOffsetPos;
        Rect_PopupWindow.Position = point + data.WindowOffsetPos;
        TipPlacement.KeepOnScreen(Rect_PopupWindow);
    }
}
