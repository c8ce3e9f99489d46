namespace Vexmoor.Client;

// The player's name and portrait.
public sealed partial class SelfPlayerInfo
{
    private string _requestedName = "";

    /// <summary>Without white space and emoji. It is cut before the emoji go, so it may end up shorter than the limit.</summary>
    public string MakeUserNameLegal(string name)
    {
        string joined = Util.WithoutWhiteSpace(name);
        return Util.RemoveEmoji(joined[..Math.Min(joined.Length, (int)CfgDataMgr.Instance.CommonCfgInfo.UserNameMaxLen)]);
    }

    /// <summary>The key of the text that says what is wrong with a name, or null.</summary>
    public string? CheckUserNameError(string? name) =>
        string.IsNullOrEmpty(name) ? "SetName_2"
        : name.All(unit => unit is >= '1' and <= '8') ? "SetName_3"
        : null;

    public void ReqModifyUserName(string username)
    {
        string name = MakeUserNameLegal(username);
        if (Offline || CheckUserNameError(name) != null || HallRequest.IsAwaited(CSMsgID.REQ_USERNAME_SET))
        {
            return;
        }

        _requestedName = name;
        HallRequest.Send(new(CSMsgID.REQ_USERNAME_SET) { Req = { UserNameSet = new() { UserName = name } } });
    }

    /// <param name="callback">Gets the id whether the change was made or not.</param>
    public void ReqChangeHeadIcon(uint headIconId, Action<uint>? callback = null, bool bTips = true)
    {
        HallRequest.Send(new(CSMsgID.REQ_HEADPIC_SET) { Req = { HeadPicSet = new() { HeadPic = headIconId } } }, OnChanged,
            _ => callback?.Invoke(headIconId), HallRequestOptions.Lock | HallRequestOptions.TimeOutTip | HallRequestOptions.CanRepeat);

        void OnChanged(CSRspBody answer)
        {
            BagDataMgr.Instance.SetGoodsUsing(headIconId, 0);
            BagDataMgr.Instance.SetGoodsShowing(ITEMTYPE.HEAD_PIC, headIconId, 0);
            if (bTips)
            {
                UIPopupTips.ShowLocalized("Bag_16");
            }
        }
    }

    [CsTcpMsgCallback(CSMsgID.RSP_USERNAME_SET)]
    private void RspModifyUserName(CSTcpMsg msg)
    {
        if (msg.Rsp.ErrCode != RESULT.SUCCESS)
        {
            UIPopupTips.ShowLocalized(msg.Rsp.ErrCode == RESULT.DIRTY_WORD ? "SetName_4" : "SetName_5");
            return;
        }

        CSRspUserNameSet renaming = msg.Rsp.UserNameSet ?? new();
        AwardConsumeHandler.Consume(renaming.Consumes);
        if (_requestedName != "")
        {
            PlayerInfo.UserName = _requestedName;
            PlayerInfo.NotifyChange();
        }

        playerProperty.SetProperty(PropertyType.PROPERTY_SETNAMECOUNT, renaming.Count);
    }
}
