/*
 * Fills a profile's header from the PlayerInfo given to InitUI, which keeps it in _player for the
 * button handlers that run later. The isSelf flag decides which controls appear and whether the
 * experience button answers. Whether the invitation code is readable is kept in the account
 * profile: ToggleCode flips and saves it, and ShowInviteCode draws the result. Both copy handlers
 * go through Copy, which limits repeats and leaves at most one note showing.
 */
namespace Vexmoor.Client;

/// <summary>Name, number, level and experience of a profile; for the local player also bonuses, invitation code and sharing.</summary>
public sealed class UIMainPlayerDetails : Component
{
    private const string ShowsCodeKey = "RivodavuInviteCode";
    /// <summary>
    /// Used both as the cool-down and as the note's time on screen.
    /// </summary>
    private const float CopySeconds = 3;

    public UIHeadBoxItem Head = null!;
    public Text textPlayerName = null!;
    public Text textMainID = null!;
    public Text txtLv = null!;
    public Text txtExpPro = null!;
    public Image sliExp = null!;
    public Button btnExp = null!;
    public SceneObject Bonuses = null!;
    public SceneObject btnChangeName = null!;
    public SceneObject btnShare = null!;
    public SceneObject goCopy = null!;
    public SceneObject goURLCode = null!;
    public Text textNumber = null!;
    public Image picLook = null!;
    public SceneObject goCopy2 = null!;

    private PlayerInfo _player = new();

    private static string InviteCode => SelfPlayerInfo.Instance.rivodavuInviteCode;

    private static bool CanLook => AccountProfile.GetProfileInt(ShowsCodeKey) > 0;

    public void InitUI(PlayerInfo info, bool isSelf)
    {
        _player = info;
        Head.InitUI(info, isSelf ? static () => FunctionSkip.OpenUI(FuncSkip.UIHallGeneralSetting) : null);
        textPlayerName.Value = info.UserName;
        textMainID.SetKey("MainPlayer_24", info.UserId);
        txtLv.SetKey("Team_26", info.Level);
        btnExp.Enabled = isSelf;
        btnChangeName.SetActive(isSelf);
        Bonuses.SetActive(isSelf);
        btnShare.SetActive(isSelf && !HallConnector.Instance.TagPackageCheckSkip);
        goURLCode.SetActive(isSelf && InviteCode != "");
        ShowExperience();
        ShowInviteCode();
    }

    public void Rename() => UIHallModifyName.ShowPopup();

    public void Share() => UIHallShare.OpenUI(eShareType.PlayerInfo);

    public void CopyId() => Copy("Copy", _player.UserId, goCopy);

    public void CopyCode() => Copy("CodeCopy", InviteCode, goCopy2);

    public void ToggleCode()
    {
        AccountProfile.SetProfileInt(ShowsCodeKey, CanLook ? 0 : 1);
        AccountProfile.Save();
        ShowInviteCode();
    }

    /// <summary>
    /// The basic text stands alone at the top level, or when the row of this level or the next is
    /// missing.
    /// </summary>
    public void ExplainExperience()
    {
        string text = Localization.GetTextSimple("MainPlayer_8");
        if (!_player.IsMaxLv && _player.LvData is { } level && CfgDataMgr.Instance.GetAccountLevelData(_player.Level + 1) is { } next)
        {
            // Only money among the next level's awards is summed; an award without goods data has
            // a null type and is left out.
            long candy = next.Awards.Where(award => GoodsData.GetGoodsData(award.Id)?.Type == ITEMTYPE.MONEY).Sum(award => award.Count);
            // Widened to long so that the difference is signed: 300 needed and 120 held leave 180.
            long left = (long)level.NeedExp - _player.CurExp;
            text += candy < 1 ? Localization.GetText("MainPlayer_10", left) : Localization.GetText("MainPlayer_9", left, candy);
        }

        UIPopupTipsExt.ShowItem(btnExp.SceneObject, Localization.GetText("MainPlayer_7"), text.TrimEnd(), eTipsPos.Above,
            isNeedShade: true);
    }

    private void ShowExperience()
    {
        uint needed = _player.LvData?.NeedExp ?? 0;
        txtExpPro.Value = _player.IsMaxLv ? Localization.GetTextSimple("MainPlayer_25") : NumberText.Progress(_player.CurExp, needed);
        // A missing level row makes needed 0, which is tested before the division. The cast keeps
        // the fraction: 30 of 120 fills 0.25.
        sliExp.FillAmount = _player.IsMaxLv ? 1 : needed == 0 ? 0 : _player.CurExp / (float)needed;
    }

    private void ShowInviteCode()
    {
        textNumber.Value = CanLook ? InviteCode : "****";
        picLook.Color = Theme.Color(CanLook ? "lantern" : "text.main");
    }

    /// <summary>
    /// Each cool-down name is timed by itself, so copying the ID does not hold up copying the code.
    /// IsOperate takes milliseconds, Invoke seconds.
    /// </summary>
    private void Copy(string coolDown, string text, SceneObject note)
    {
        if (Util.OperateCD.IsOperate(coolDown, CopySeconds * 1000))
        {
            Utility.CopyStringToClipboard(text);
            // Has to come before the new note and its Invoke, because it cancels the pending hide.
            // Otherwise a code copied 2 seconds after the ID would lose its note after 1 second.
            HideNotes();
            note.SetActive(true);
            Invoke(HideNotes, CopySeconds);
        }
    }

    private void HideNotes()
    {
        CancelInvoke();
        goCopy.SetActive(false);
        goCopy2.SetActive(false);
    }
}
