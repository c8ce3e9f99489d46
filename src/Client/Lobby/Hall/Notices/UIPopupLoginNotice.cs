/*
 * Tells a player why the login was refused. Show queues the notices and draws the first, or a
 * standard text if there are none. Each confirmation moves on to the next notice, and the one
 * after the last ends the game or closes the window, as the caller chose. The result code picks
 * the standard text and decides whether a notice gets a line with an end time.
 */
namespace Vexmoor.Client;

/// <summary>Says why the server refuses the login: its notices one after another, or a standard text.</summary>
[ResourceConfig("UI/Prefabs/Login/UIPopupLoginNotice")]
public sealed class UIPopupLoginNotice : UIMenu<UIPopupLoginNotice>
{
    public Text TxtTitle = null!;
    public Text TxtContent = null!;
    public SceneObject ObjUrl = null!;
    public Text TxtUrl = null!;

    private readonly Queue<CSDTNotice> _waiting = [];
    private bool _quits;
    private RESULT _result;
    private string _url = "";

    /// <param name="bQuit">The game ends after the last notice.</param>
    public static void Show(IEnumerable<CSDTNotice> datas, bool bQuit, RESULT resultCode) => ShowWith(window =>
    {
        foreach (CSDTNotice notice in datas)
        {
            window._waiting.Enqueue(notice);
        }

        window._quits = bQuit;
        // Must be set before ShowNext, which reads it to decide on the line with the end time.
        window._result = resultCode;
        if (!window.ShowNext())
        {
            window.ShowStandardText();
        }
    });

    public void OnClickConfirm()
    {
        // Behind the standard text the queue is empty, so the first confirmation already quits or
        // closes.
        if (ShowNext())
        {
            return;
        }

        if (_quits)
        {
            AppUtil.ForceExit();
        }
        else
        {
            Close();
        }
    }

    public void OnClickUrl()
    {
        if (_url != "")
        {
            WebPage.Open(_url);
        }
    }

    private bool ShowNext()
    {
        // Leaves the texts on screen as they are and reports that nothing is left, which both
        // callers act on.
        if (!_waiting.TryDequeue(out CSDTNotice? notice))
        {
            return false;
        }

        string content = Utility.GetUrl(NoticeManager.TextOf(notice, notice.Content), out _url, out string label);
        if (_result is RESULT.ACCOUNT_FROZED or RESULT.DEV_FROZED)
        {
            DateTime end = Util.GetSvrDateTime(notice.Ts);
            // The parts of the date are padded to two digits, except the year: 5 March 2030,
            // 07:04:09 is passed as 2030, 03, 05, 07, 04, 09.
            content += "\n" + Localization.GetText(_result == RESULT.ACCOUNT_FROZED ? "Login_34" : "Login_35",
                end.Year, $"{end.Month:00}", $"{end.Day:00}", $"{end.Hour:00}", $"{end.Minute:00}", $"{end.Second:00}");
        }

        TxtTitle.Value = NoticeManager.TextOf(notice, notice.Title);
        TxtContent.Value = content;
        TxtUrl.Value = label;
        ObjUrl.SetActive(label != "");
        return true;
    }

    private void ShowStandardText()
    {
        TxtTitle.Key = "Common_Prompt";
        TxtContent.Key = _result switch
        {
            RESULT.PLD_WHITE_LIST_AUTHENTIC_FAIL => "Login_38",
            RESULT.ACCOUNT_FROZED or RESULT.DEV_FROZED => "Login_37",
            _ => "Login_39",
        };
        ObjUrl.SetActive(false);
    }
}
