namespace Vexmoor.Client;

/// <summary>This week's game: its rules, its task with the player's progress, and the award. It closes when the game does.</summary>
[ResourceConfig("UI/Prefabs/Hall/ModeTask/UIPopupTaskMode")]
public sealed class UIPopupTaskMode : UIMenu<UIPopupTaskMode>
{
    public MeleeBanner Banner = null!;
    public Text EndTimeText = null!;
    public Text RuleTextObj = null!;
    public Text TaskDesText = null!;
    public Image ProgressSlder = null!;

    /// <summary>The bar's fill for a task that is done, and for one that is not.</summary>
    public Sprite[] EffectSlider = [];

    public CellView AwardCell = null!;
    public ButtonView GetAwardBtn = null!;

    private static TeamManager Teams => TeamManager.Instance;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    private ViewList<Text> RuleLines => field ??= new(RuleTextObj);

    public static void Open(MeleeData? data)
    {
        if (data == null)
        {
            return;
        }

        if (Teams.CheckModeIsOpen(PVPMODE.MELEE))
        {
            ShowWith(window => window.Init(data));
        }
        else
        {
            OnGameClosed();
        }
    }

    /// <summary>The largest whole unit of the span.</summary>
    public static string AmountOf(TimeSpan span) =>
        span.Days >= 1 ? span.Days + Localization.GetText("Common_Day")
        : span.Hours >= 1 ? span.Hours + Localization.GetText("Common_Hour")
        : span.Minutes >= 1 ? span.Minutes + Localization.GetText("Common_Minute")
        : Math.Max(0, span.Seconds) + Localization.GetText("Common_Second");

    public void OnClickGetAwrard()
    {
        if (!Teams.CheckMeleeTaskIsFinish())
        {
            UIPopupTips.ShowLocalized("MeleeMode_2");
        }
        else if (Self.MeleeIsAlreadyGet)
        {
            UIPopupTips.ShowLocalized("MeleeMode_8");
        }
        else
        {
            Teams.ReqGetMeleeTaskAward();
        }
    }

    protected override void OnInitialize()
    {
        InvokeRepeating(UpdateTimeText, 1, 1);
        Teams.RefreshTeamStatus += ShowThisWeek;
    }

    protected override void OnUninitialize() => Teams.RefreshTeamStatus -= ShowThisWeek;

    private static void OnGameClosed()
    {
        DestroyInstance();
        UIPopupTips.ShowLocalized("MeleeMode_9");
        Teams.UpdateCurrentMode();
    }

    private void Init(MeleeData data)
    {
        Banner.Show(data, picture: 2);
        RuleLines.Show(TableTexts.WeeklyRules(data.Rule), static (line, rule) => line.Value = rule);
        TaskDesText.Value = Localization.WithNote(
            TableTexts.Task(data.Desc, data.Cond), $"<color=mark.number>{Self.MeleeProgress}</color>/{Teams.MeleeTarget}");
        ProgressSlder.FillAmount = Self.MeleeProgress / (float)Math.Max(1, Teams.MeleeTarget);
        ProgressSlder.Sprite = EffectSlider[Teams.CheckMeleeTaskIsFinish() ? 0 : 1];
        if (MeleeBanner.AwardOf(data) is { } award)
        {
            AwardCell.Show(award.GetSprite(), award.QualityIndex(), award.Count);
        }

        GetAwardBtn.Interactable = Teams.CheckMeleeTaskIsFinish() && !Self.MeleeIsAlreadyGet;
        GetAwardBtn.Label.Key = Self.MeleeIsAlreadyGet ? "Common_AlreadyGet" : "Common_Get";
        AwardCell.State = Self.MeleeIsAlreadyGet ? CellState.Claimed : default;
        UpdateTimeText();
    }

    // After a claim, a login or a change of the week.
    private void ShowThisWeek()
    {
        if (Teams.WeekMelee is { } data)
        {
            Init(data);
        }
    }

    private void UpdateTimeText()
    {
        if (Teams.CheckModeIsOpen(PVPMODE.MELEE))
        {
            EndTimeText.SetKey("MeleeMode_6", AmountOf(Teams.GetOpenOrCloseTime(true)));
        }
        else
        {
            OnGameClosed();
        }
    }
}
