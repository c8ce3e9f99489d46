/*
 * Holds the ids of blocked players and asks the server to add or remove them. AddPlayerToBlacklist
 * and RemovePlayerFromBlacklist check the id and may ask the player first, then the Req methods
 * send the request. The list changes in the callback that takes the answer, through the Local
 * methods, which also raise the change event. Login empties the list, and NTF_BLACKLIST fills it
 * again.
 */
namespace Vexmoor.Client;

// Blocked players, the newest first. Chat and invitations drop what comes from them.
public sealed partial class FriendsDataMgr
{
    public uint BlacklistCapacity => Limits.BlacklistMaxNum;

    public int BlackListCount => _blocked.Count;

    public bool IsPlayerInBlacklist(string? playerID) => _blocked.Contains(playerID);

    /// <param name="isNeedConfirm">Asks first. Without the question a followed player is also unfollowed.</param>
    public void AddPlayerToBlacklist(string? playerID, bool isNeedConfirm)
    {
        if (string.IsNullOrEmpty(playerID))
        {
            return;
        }

        // At the limit nothing is asked or sent, even for an id that is already blocked: with 50
        // of 50 only the tip appears.
        if (BlackListCount >= BlacklistCapacity)
        {
            UIPopupTips.ShowLocalized("Friend_BlacklistMax");
        }
        else if (isNeedConfirm)
        {
            UIPopupDialog.OpenYesNo(Localization.GetText("Common_Prompt"),
                Localization.GetText("Friend_AddToBlacklistContent", NameOf(playerID)),
                UIPopupDialog.IfConfirmed(() => ReqAddPlayerToBlacklist(playerID)));
        }
        else
        {
            ReqAddPlayerToBlacklist(playerID);
            // The unfollow does not wait for the answer to the block. The id stays in _follows
            // until OnUnfollowed runs.
            if (_follows.Contains(playerID))
            {
                OnUnfollowPlayerById(playerID);
            }
        }
    }

    public void RemovePlayerFromBlacklist(string? playerID, bool isNeedConfirm)
    {
        if (string.IsNullOrEmpty(playerID))
        {
            return;
        }

        if (isNeedConfirm)
        {
            UIPopupDialog.OpenYesNo(Localization.GetText("Common_Prompt"), Localization.GetText("Friend_RemoveFromBlacklistContent"),
                UIPopupDialog.IfConfirmed(() => ReqRemovePlayerFromBlacklist(playerID)));
        }
        else
        {
            ReqRemovePlayerFromBlacklist(playerID);
        }
    }

    public void ReqAddPlayerToBlacklist(string playerID) =>
        HallRequest.Send(new(CSMsgID.REQ_ADD_BLACKLIST) { Req = { AddBlacklist = new() { Id = playerID } } }, _ =>
        {
            AddToLocalBlacklist(playerID);
            UIPopupTips.Show(Localization.GetText("Friend_SuccessAddToBlacklist", NameOf(playerID)));
        }, options: HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);

    public void ReqRemovePlayerFromBlacklist(string playerID) =>
        HallRequest.Send(new(CSMsgID.REQ_REMOVE_BLACKLIST) { Req = { RemoveBlacklist = new() { Id = playerID } } }, _ =>
        {
            RemoveFromLocalBlackList(playerID);
            UIPopupTips.Show(Localization.GetText("Friend_SuccessRemoveFromBlacklist", NameOf(playerID)));
        }, options: HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);

    public void AddToLocalBlacklist(string playerID)
    {
        // PutFirst takes out an id that is already there before it inserts it, so a second block
        // moves the player to the front without a duplicate.
        _blocked.PutFirst(playerID);
        NotifyChange();
    }

    public void RemoveFromLocalBlackList(string playerID)
    {
        _blocked.Remove(playerID);
        NotifyChange();
    }

    /// <summary>
    /// Falls back to the id when there is no record or its name is null or empty.
    /// </summary>
    private static string NameOf(string id) =>
        PlayerInfoManager.Instance.GetPlayerInfo(id, autoCreate: false)?.UserName is { Length: > 0 } name ? name : id;

    [CsTcpMsgCallback(CSMsgID.NTF_BLACKLIST)]
    private void OnNtfBlacklist(CSTcpMsg msg)
    {
        // Add appends, so the highest value must come first: values 5, 9 and 7 are stored as 9, 7,
        // 5. An id that is already held keeps its place.
        foreach ((string id, _) in (msg.Ntf.Blacklist?.Blacklist ?? []).OrderByDescending(entry => entry.Value))
        {
            _blocked.Add(id);
            Refresh(id);
        }
    }
}
