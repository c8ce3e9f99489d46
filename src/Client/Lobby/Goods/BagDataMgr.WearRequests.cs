/*
 * Sends choices of the player and of the client itself to the server, and changes the local lists
 * once the answer succeeds. Set requests go one at a time: ReqGoodsSetting sends at once if none
 * is awaited, and may otherwise wait in _queueSettingGoods beside the entries from
 * ReqQueueGoodsSetting. While online, Update calls CheckSettingQueue in each frame, which hands
 * the next entry to Send, and OnSet applies the answer. Unsetting and random draws bypass the
 * queue.
 */
namespace Vexmoor.Client;

// Requests that change what is in use and shown. A caller's callback gets the answer, or null after a time-out.
public sealed partial class BagDataMgr
{
    private const double SettingPauseSeconds = 0.1;

    // The connection drops a set request while another is awaited, so they wait here for their turn.
    private readonly List<Setting> _queueSettingGoods = [];
    /// <summary>
    /// Tells whose set request was sent last, which decides if a player's request may wait behind
    /// it.
    /// </summary>
    private bool _isLastAutomatic;
    /// <summary>
    /// Counted from the last sending, and heeded by the queue alone.
    /// </summary>
    private double _nextSetting;

    public void ReqEquipChessPlayer(uint id, CSTcpMsg.Callback? callback = null) => Request(
        new(CSMsgID.REQ_USE_CHESS_PLAYER) { Req = { UseChessPlayer = new() { Id = id } } }, _ => OnAvatarChosen(id), callback);

    /// <summary>
    /// Behind an automatic request the player's choice waits; behind another of the player's own it
    /// is dropped and its callback does not run.
    /// </summary>
    public void ReqGoodsSetting(uint id, CSTcpMsg.Callback? callback = null, bool bShowTips = true)
    {
        CSTcpMsg.Callback told = HallRequest.TellRefusal;
        var setting = new Setting(id, told + callback, bShowTips, IsAutomatic: false);
        if (!HallRequest.IsAwaited(CSMsgID.REQ_SET_ITEM))
        {
            Send(setting);
        }
        else if (_isLastAutomatic)
        {
            // At most one choice of the player waits, and it goes first. With player 5, automatic
            // 7 and automatic 9 waiting, a choice of 7 leaves player 7, automatic 9.
            _queueSettingGoods.RemoveAll(waiting => !waiting.IsAutomatic || waiting.Id == id);
            _queueSettingGoods.Insert(0, setting);
        }
    }

    public void ReqGoodsCancelSetting(uint id, CSTcpMsg.Callback? callback = null, bool bShowTips = true, bool canRepeat = false) =>
        Request(new(CSMsgID.REQ_UNSET_ITEM) { Req = { UnsetItem = new() { ItemId = id } } },
            answer => OnUnset(id, answer.UnsetItem?.NewId ?? 0, bShowTips), callback, canRepeat);

    /// <summary>Has the server draw the shown item of every type from those in use. In the town nobody waits for that.</summary>
    public void ReqGoodsShowRandom(HallRequestOptions options = default) => HallRequest.Send(
        new(CSMsgID.REQ_RANDOM_ITEM) { Req = { RandomItem = new() } }, answer => OnDrawn(answer.RandomItem ?? new()), options: options);

    /// <summary>Has the server draw the shown item of one type.</summary>
    public void ReqRandomTargetTypeShow(ITEMTYPE tp, uint chessPlyerId, CSTcpMsg.Callback? callback = null) => HallRequest.Send(
        new(CSMsgID.REQ_RAND_TARGET_ITEM) { Req = { RandTargetItem = new() { Type = tp, ChessPlayerId = chessPlyerId } } },
        answer => OnDrawn(answer.RandTargetItem?.NewId ?? 0), callback, HallRequestOptions.CanRepeat);

    /// <summary>Puts an item in use in the background, when no other set request is under way.</summary>
    public void ReqQueueGoodsSetting(uint id)
    {
        if (!_queueSettingGoods.Exists(waiting => waiting.Id == id))
        {
            _queueSettingGoods.Add(new Setting(id, Callback: null, ShowsTip: false, IsAutomatic: true));
        }
    }

    public void CheckSettingQueue()
    {
        if (_queueSettingGoods.Count == 0 || Time.Real <= _nextSetting || HallRequest.IsAwaited(CSMsgID.REQ_SET_ITEM))
        {
            return;
        }

        Setting next = _queueSettingGoods[0];
        _queueSettingGoods.RemoveAt(0);
        // The item may have left the bag while it waited; then the entry is dropped, and the next
        // one has its turn in a later frame.
        if (GetGoodsData(next.Id) != null)
        {
            Send(next);
        }
    }

    private static void Request(
        CSTcpMsg request, Action<CSRspBody> onSuccess, CSTcpMsg.Callback? callback = null, bool canRepeat = false)
    {
        CSTcpMsg.Callback told = HallRequest.TellRefusal;
        HallRequest.Send(request, onSuccess, told + callback,
            HallRequestOptions.Lock | HallRequestOptions.TimeOutTip | (canRepeat ? HallRequestOptions.CanRepeat : 0));
    }

    private static void ShowUseTip(ITEMTYPE type, string key) => UIPopupTips.Show(Localization.GetText(key, TypeName(type)));

    private void UseIfThereIsRoom(GoodsData goods)
    {
        // A type without a configuration compares with null, which is false, so nothing is queued.
        // Skins are left out because AddGoods puts them in use on their avatar. With a limit of 3,
        // two items in use leave room and three do not.
        if (goods.Type != ITEMTYPE.CHESS_PLAYER_SKIN && GetUsingGoodsCnt(goods.Type) < CfgDataMgr.GetGoodsCfgData(goods.Type)?.MaxSetCount)
        {
            ReqQueueGoodsSetting(goods.ID);
        }
    }

    private void Send(Setting setting)
    {
        _isLastAutomatic = setting.IsAutomatic;
        _nextSetting = Time.Real + SettingPauseSeconds;

        // A lock that the player has not caused would swallow their next click or back key, and there is nothing that they could try again.
        HallRequest.Send(new(CSMsgID.REQ_SET_ITEM) { Req = { SetItem = new() { ItemId = setting.Id } } }, _ => OnSet(setting),
            setting.Callback, setting.IsAutomatic ? 0 : HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);
    }

    private void OnAvatarChosen(uint id)
    {
        if (GetChessPlayer(id) is { } avatar)
        {
            _curChessPlayer = id;
            Player.ChessPlayerSkin = avatar.CurrentSkinId;
            // Comes after _curChessPlayer is set, so that listeners asking IsUsingChessPlayer get
            // the new avatar.
            NotifyGoodsUsing(avatar);
        }

        ShowUseTip(ITEMTYPE.CHESS_PLAYER_SKIN, "Bag_4");
    }

    private void OnSet(Setting setting)
    {
        if (GetGoodsData(setting.Id) is not { } goods)
        {
            return;
        }

        // The bag's own list would be the wrong place for these types, as IsGoodsUsing asks their
        // avatar instead.
        if (IsChessPlayerOwn(goods.Type))
        {
            GetChessPlayer(goods.ParentId)?.SetGoodsUsing(goods);
        }
        else
        {
            SetGoodsUsing(goods);
        }

        SetGoodsShowing(goods);
        SetGoodsDataChange(goods.Type);
        NotifyGoodsUsing(goods);
        if (setting.ShowsTip)
        {
            ShowUseTip(goods.Type, "Bag_4");
        }
    }

    private void OnUnset(uint id, uint shownInstead, bool showsTip)
    {
        if (GetGoodsData(id) is { } goods)
        {
            if (IsChessPlayerOwn(goods.Type))
            {
                GetChessPlayer(goods.ParentId)?.SetGoodsFree(goods);
            }
            else
            {
                SetGoodsFree(goods);
            }

            SetGoodsDataChange(goods.Type);
            NotifyGoodsUsing(goods);
            if (showsTip)
            {
                ShowUseTip(goods.Type, "Bag_25");
            }
        }

        // Stands outside the ownership test, so a replacement named by the server is shown even if
        // the item has gone. Zero means that none was named.
        if (shownInstead != 0)
        {
            SetGoodsShowing(CfgDataMgr.Instance.GetItemType(shownInstead), shownInstead, 0);
        }
    }

    private void OnDrawn(CSRspRandomItem drawn)
    {
        // The answer replaces the whole selection: a type it does not name shows nothing
        // afterwards. Writing to the dictionary directly gives one notice at the end instead of
        // one per type.
        _showGoodsDic.Clear();
        foreach ((uint type, uint id) in drawn.Ids)
        {
            _showGoodsDic[(ITEMTYPE)type] = new GoodsIds(id);
            ShowOnPlayer((ITEMTYPE)type, id);
        }

        NotifyGoodsShowDataChange();
    }

    private void OnDrawn(uint id)
    {
        if (GetGoodsData(id) is { } goods)
        {
            _showGoodsDic[goods.Type] = goods.Ids;
            ShowOnPlayer(goods.Type, id);
            // A drawn item that is in use already keeps its place in the list.
            SetGoodsUsing(goods);
        }

        NotifyGoodsShowDataChange();
    }

    private sealed record Setting(uint Id, CSTcpMsg.Callback? Callback, bool ShowsTip, bool IsAutomatic);
}
