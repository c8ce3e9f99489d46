namespace Vexmoor.Client;

/// <summary>Asks for the year and month of birth. The game ends for a player who is too young, or does not say.</summary>
[ResourceConfig("UI/Prefabs/Login/UIPopupBirthday", true)]
public sealed class UIPopupBirthday : UIMenu<UIPopupBirthday>, IUpdate
{
    private const int FromYear = 1900;
    private const int Months = 12;

    public Dropdown DDYear = null!;
    public Dropdown DDMonth = null!;

    // The player has looked at the choice, or has been told to.
    private bool _isChecked;

    public static void Show() => ShowPopup();

    public void OnClickConfirm()
    {
        if (!_isChecked)
        {
            _isChecked = true;
            UIPopupTips.ShowLocalized("Login_44");
            return;
        }

        SelfPlayerInfo self = SelfPlayerInfo.Instance;
        TimeSpan zoneOffset = Util.GetSvrDateTime(0) - DateTime.UnixEpoch;
        DateTime born = new DateTime(FromYear + DDYear.Value, DDMonth.Value + 1, 1) - zoneOffset;
        if (self.CheckAgeOk(born))
        {
            self.ReqReportBirthday((long)(born - DateTime.UnixEpoch).TotalSeconds);
            HallState.Instance.EnterDefaultState();
            return;
        }

        UIPopupDialog.Open1(Localization.GetText("Common_Prompt"), Localization.GetText("Login_47", self.LeastAgeLimit),
            Localization.GetText("Common_Close"), _ => AppUtil.ForceExit());
    }

    public void OnClickClose()
    {
        Close();
        AppUtil.ForceExit();
    }

    public void Update() => _isChecked |= DDYear.OpenList != null || DDMonth.OpenList != null;

    protected override void OnInitialize()
    {
        DateTime today = Util.GetSvrDateTime();
        Fill(DDYear, Enumerable.Range(FromYear, today.Year - FromYear + 1), today.Year - FromYear);
        Fill(DDMonth, Enumerable.Range(1, Months), today.Month - 1);
    }

    private void Fill(Dropdown list, IEnumerable<int> numbers, int chosen)
    {
        list.Options = [.. numbers.Select(number => $"{number:00}")];
        list.SetSilently(chosen);
        list.OnValueChanged.Add(_ => _isChecked = true);
    }
}
