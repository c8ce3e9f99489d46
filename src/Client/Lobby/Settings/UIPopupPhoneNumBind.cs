/*
 * Leads the player through one or two steps in the same window: objPhoneConfirm asks for the
 * number that is bound, objPhoneNum takes the new number and its code. Which of them is active
 * decides what OnConfirm does. SendVerificationCode requests a code, and OnCodeAnswer starts the
 * wait that Update counts down. BindPhoneNumber then sends number and code, and OnBindAnswer
 * records the number in SelfPlayerInfo and closes the window.
 */
namespace Vexmoor.Client;

/// <summary>Binds a phone number with a code sent to it. Whoever has one already types that first.</summary>
[ResourceConfig("UI/Prefabs/Hall/UIPopupPhoneNumBind", true)]
public sealed class UIPopupPhoneNumBind : UIMenu<UIPopupPhoneNumBind>, IUpdate
{
    /// <summary>
    /// Shown when the configured list of rewards is null or empty. The popup only displays rewards
    /// and adds nothing to the bag.
    /// </summary>
    private static readonly Award UsualReward = new() { Id = 1000, Count = 880 };

    public Text txtTitle = null!;
    public SceneObject objPhoneNum = null!;
    public InputField phoneNumInput = null!;
    public InputField codeInput = null!;
    public Text regetTime = null!;
    public SceneObject objReward = null!;
    public UIGoodsItem rewardGoods = null!;
    public SceneObject objPhoneConfirm = null!;
    public Text txtOriginPhoneNum = null!;
    public InputField phoneConfirmInput = null!;
    public Text txtLeave = null!;

    /// <summary>
    /// Server time from which another code may be requested. It is 0 until a code has been sent,
    /// which makes CodeWait 0 as well.
    /// </summary>
    private long _regetCodeCoolTime;
    /// <summary>
    /// A wait is at least 0, so -1 matches none, and the first Update sets the text.
    /// </summary>
    private long _shownWait = -1;

    /// <summary>The hall has offered the popup since the player logged in.</summary>
    public static bool TagLoginShowed { get; set; }

    /// <summary>The server asks for a number, wherever the account is from.</summary>
    public static bool IsAskedFor => IsMust || Self.BindSwitchType == BINDSWITCHTYPE.BINDSWITCHTYPE_TIPS;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    private static bool IsMust => Self.BindSwitchType == BINDSWITCHTYPE.BINDSWITCHTYPE_MUST;

    /// <summary>
    /// If the wait ends at 1000, the result at 940 is 60; at 1005 the difference is -5, which is
    /// raised to 0.
    /// </summary>
    private long CodeWait => Math.Max(0, _regetCodeCoolTime - Util.GetSvrUtcTime());

    public static void OpenUI() => ShowPopup();

    /// <summary>Opens it if the server asks for a number and the player has none.</summary>
    public static void OfferOnce()
    {
        if (!TagLoginShowed && Self.PhoneNumber == "" && IsAskedFor)
        {
            // The flag is static and so outlives the window. ForgetOffer is registered with
            // Singletons to clear it again; without that, no later login would get the offer.
            TagLoginShowed = true;
            Singletons.Created(ForgetOffer);
            OpenUI();
        }
    }

    /// <summary>Where a number is a must, the only way out ends the game.</summary>
    public void OnCloseCalled()
    {
        if (IsMust)
        {
            PlatformBridge.Instance.TryExit();
        }
        else
        {
            Close();
        }
    }

    public void OnConfirm()
    {
        if (objPhoneConfirm.ActiveSelf)
        {
            OnPhoneConfirm();
        }
        else
        {
            BindPhoneNumber();
        }
    }

    public void SendVerificationCode()
    {
        string number = phoneNumInput.Value;
        // The wait is tested first, so a click during it does nothing and shows no message. A
        // number that is not valid gets its message from the check itself.
        if (CodeWait > 0 || !CheckPhoneNumAvaliable(number))
        {
            return;
        }

        if (number == Self.PhoneNumber)
        {
            UIPopupTips.ShowLocalized("PhoneBind_Tip_InputPhoneNoChange");
            return;
        }

        HallRequest.Send(new(CSMsgID.REQ_SEND_VERIFICATION_CODE) { Req = { SendVerificationCode = new() { Tel = number } } },
            then: OnCodeAnswer, options: HallRequestOptions.Lock);
        // The cursor moves on without waiting for the answer. OnCodeAnswer moves it back to the
        // number if that one is bound already.
        Keyboard.GiveTo(codeInput);
    }

    public void Update()
    {
        long wait = CodeWait;
        // The text is built again only when the wait has changed, not at each call.
        if (wait != _shownWait)
        {
            _shownWait = wait;
            regetTime.Value = wait > 0 ? Localization.GetText("PhoneBind_GetCodeCool", Util.GetTimeRemain(wait)) : "";
        }
    }

    protected override void OnInitialize()
    {
        bool isBound = Self.PhoneNumber != "";
        // Whoever has a number starts at the step that asks for it, and is shown no reward.
        AskForOldNumber(isBound);
        txtOriginPhoneNum.Value = MobileNumber.Masked(Self.PhoneNumber);
        txtLeave.Key = IsMust ? "Account_Quit" : "Account_NotNow";
        objReward.SetActive(!isBound);
        IList<Award> rewards = CfgDataMgr.Instance.CommonCfgInfo.BindPhoneNumberAwards is { Count: > 0 } listed ? listed : [UsualReward];
        new ViewList<UIGoodsItem>(rewardGoods).Show(rewards,
            (cell, award) => cell.InitUI(GoodsData.Create(award.Id, (int)award.Count), bDefCB: true));
    }

    protected override void OnVisable() => BackKey.Add(OnBackKey);

    protected override void OnInvisable() => BackKey.Remove(OnBackKey);

    private static void ForgetOffer() => TagLoginShowed = false;

    /// <summary>
    /// Tells the player what is wrong, so that callers need only return. Too few characters get one
    /// message; a number that is long enough but not valid gets another.
    /// </summary>
    private static bool CheckPhoneNumAvaliable(string number)
    {
        bool isValid = MobileNumber.IsValid(number);
        if (!isValid)
        {
            UIPopupTips.ShowLocalized(number.Length < MobileNumber.Length ? "PhoneBind_Tip_Input11Phone" : "PhoneBind_Tip_InputRightPhone");
        }

        return isValid;
    }

    private static void OnBindAnswer(CSTcpMsg? answer, string number)
    {
        // A null answer fails this test too, since null differs from SUCCESS, and gets a message
        // of its own. After either failure the window stays open for another try.
        if (answer?.Rsp.ErrCode != RESULT.SUCCESS)
        {
            UIPopupTips.ShowLocalized(answer == null ? "PhoneBind_Tip_BindUnknownFail" : "PhoneBind_Tip_BindFail");
            return;
        }

        // The message has to be chosen while PhoneNumber still holds the old value. After the next
        // line, a first binding could no longer be told from a change.
        UIPopupTips.ShowLocalized(Self.PhoneNumber == "" ? "PhoneBind_Tip_BindSuccess" : "PhoneBind_Tip_ChangeSuccess");
        Self.PhoneNumber = number;
        // UISettings.OnClickPhoneBind counts the cooling time for the next change from here.
        Self.BindPhoneNumberTime = Util.GetSvrUtcTime();
        DestroyInstance();
        // OfferOnce can open this popup without the settings, so there may be no window to update.
        if (UISettings.HasInstance)
        {
            UISettings.Instance.UpdateBindPhoneInfo();
        }
    }

    /// <summary>
    /// Where a number is a must, the key does nothing, whereas OnCloseCalled tries to end the game.
    /// </summary>
    private void OnBackKey()
    {
        if (!IsMust)
        {
            Close();
        }
    }

    private void AskForOldNumber(bool asks)
    {
        txtTitle.Key = asks ? "PhoneBind_ChangePhoneTitle" : "PhoneBind_BindPhoneTitle";
        objPhoneConfirm.SetActive(asks);
        objPhoneNum.SetActive(!asks);
    }

    private void OnPhoneConfirm()
    {
        if (!CheckPhoneNumAvaliable(phoneConfirmInput.Value))
        {
            return;
        }

        // The comparison is made here and sends no request. A match only turns the window to the
        // step for the new number.
        if (phoneConfirmInput.Value == Self.PhoneNumber)
        {
            AskForOldNumber(false);
        }
        else
        {
            UIPopupTips.ShowLocalized("PhoneBind_Tip_InputOriginPhone");
        }
    }

    private void BindPhoneNumber()
    {
        // Both fields are read once, so the number that is checked, sent and finally recorded is
        // the same one, even if the field changes before the answer comes.
        var request = new CSReqBindPhoneNumber { Tel = phoneNumInput.Value, Code = codeInput.Value };
        if (!CheckPhoneNumAvaliable(request.Tel))
        {
            return;
        }

        if (request.Code == "")
        {
            UIPopupTips.ShowLocalized("PhoneBind_InputCode");
            return;
        }

        HallRequest.Send(new(CSMsgID.REQ_BIND_PHONE_NUMBER) { Req = { BindPhoneNumber = request } },
            then: answer => OnBindAnswer(answer, request.Tel), options: HallRequestOptions.Lock);
    }

    private void OnCodeAnswer(CSTcpMsg? answer)
    {
        // Without an answer the value is null and has a case of its own, so default is reached
        // only by an answer with some other error.
        switch (answer?.Rsp.ErrCode)
        {
            case RESULT.SUCCESS:
                // Only a success starts the wait; after an error the player may ask again at once.
                _regetCodeCoolTime = Util.GetSvrUtcTime() + CfgDataMgr.Instance.CommonCfgInfo.SendCodeCoolingTime;
                UIPopupTips.ShowLocalized("PhoneBind_Tip_GetCodeSuccess");
                break;
            case RESULT.PHONE_NUMBER_HAD_BINDED:
                UIPopupDialog.Open1(Localization.GetText("Common_Prompt"), Localization.GetText("PhoneBind_Tip_PhoneBindAlready"),
                    Localization.GetText("Common_Ok"));
                Keyboard.GiveTo(phoneNumInput);
                break;
            case RESULT.BIND_PHONE_NUMBER_DAILY_LIMIT:
                UIPopupTips.ShowLocalized("PhoneBind_Tip_PhoneReachLimit");
                break;
            case null:
                UIPopupTips.ShowLocalized("Late_Maybe");
                break;
            default:
                // The server's own text is preferred, and a general message takes its place if
                // that text is null or empty.
                UIPopupTips.Show(answer?.Rsp.ErrMsg is { Length: > 0 } text ? text : Localization.GetText("PhoneBind_Tip_GetCodeError"));
                break;
        }
    }
}
