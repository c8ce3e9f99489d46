/*
 * Keeps follows, fans and mutual follows in step with the server. The player's own requests change
 * the lists in OnFollowed and OnUnfollowed, once the answer is there; notifications bring the
 * whole follow list, new fans and lost fans. Fans come in pages, the first of them asked for when
 * the follow list has arrived. An id in _mutual is also in _follows, so each path that ends a
 * follow must clear both, and the new mark with them.
 */
namespace Vexmoor.Client;

// Following, and being followed.
public sealed partial class FriendsDataMgr
{
    private static IPlayerProperty Properties => SelfPlayerInfo.Instance.playerProperty;

    /// <summary>Follows at once; asks before it unfollows.</summary>
    public void OnFollowOrUnfollow(string id)
    {
        if (!_follows.Contains(id))
        {
            OnReqFollowPlayerById(id);
            return;
        }

        UIPopupDialog.OpenYesNo(Localization.GetText("Friend_UnfollowFriendTitle"), Localization.GetText("Friend_UnfollowFriendComment"),
            UIPopupDialog.IfConfirmed(() => OnUnfollowPlayerById(id)));
    }

    public void OnReqFollowPlayerById(string? id)
    {
        if (string.IsNullOrEmpty(id))
        {
            return;
        }

        // At the limit nothing is sent. The count is that of the local list, which grows only with
        // an answer or a notification.
        if (_follows.Count >= Limits.FollowMaxNum)
        {
            UIPopupTips.ShowLocalized("Friend_FollowFriendMax");
            return;
        }

        HallRequest.Send(new(CSMsgID.REQ_FOLLOW_PLAYER) { Req = { FollowPlayer = new() { Id = id } } },
            _ => OnFollowed(id), NotifyOfAnswer, HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);
    }

    public void OnUnfollowPlayerById(string id) =>
        HallRequest.Send(new(CSMsgID.REQ_UNFOLLOW_PLAYER) { Req = { UnfollowPlayer = new() { Id = id } } },
            _ => OnUnfollowed(id), NotifyOfAnswer, HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);

    /// <summary>Asks for the page of fans that follows those held, or completes them.</summary>
    public void ReqMoreFans()
    {
        if (HallRequest.IsOnline)
        {
            // The whole pages held give the number of the next one. With pages of 20, 40 fans ask
            // for page 2; 45 fans ask for page 2 again, to complete it. The test for 0 prevents a
            // division by zero.
            OnGetFansByIndexByCount(Limits.GetBatchFansCount == 0 ? 0 : (uint)_fans.Count / Limits.GetBatchFansCount);
        }
    }

    /// <param name="beginIndex">The number of the page, from 0.</param>
    public void OnGetFansByIndexByCount(uint beginIndex) =>
        HallRequest.Send(new(CSMsgID.REQ_GET_FANS_LIST) { Req = { GetFansList = new() { BeginIndex = beginIndex } } }, answer =>
        {
            // Ids that are already held are ignored by Add, so a page may be asked for twice. An
            // answer without a list adds nothing and is not taken for the last page, since a
            // comparison with null is false.
            foreach (string id in answer.GetFansList?.IdList ?? [])
            {
                _fans.Add(id);
                Refresh(id);
            }

            // With the last page all fans are known. Who left while the line was down is no news any more.
            if (answer.GetFansList?.IdList.Count < Limits.GetBatchFansCount)
            {
                _newFans.IntersectWith(_fans.Ids);
            }

            NotifyChange();
        });

    /// <summary>The server tells another player's numbers only with the profile.</summary>
    private static void Count(string id, int fans = 0, int follows = 0)
    {
        if (PlayerInfoManager.Instance.GetPlayerInfo(id, autoRequestInfo: false, autoStatu: false) is { } player)
        {
            // The sum is signed, so a count of 0 with -1 gives -1 and is raised to 0 before the
            // cast, which would otherwise wrap to a huge number.
            player.fansCount = (uint)Math.Max(0, player.fansCount + fans);
            player.followCount = (uint)Math.Max(0, player.followCount + follows);
        }
    }

    private void OnFollowed(string id)
    {
        // Add is true only when the pair is new, so the greeting is not sent again for a known
        // one. Unlike OnNtfNewFollower, this sets no new mark.
        if (_fans.Contains(id) && _mutual.Add(id))
        {
            string greeting = Localization.GetText("Friend_EachFriendSuccess", SelfPlayerInfo.Instance.PlayerInfo.UserName);
            ChatMgr.Instance.ReqSendChat(new SendChatData(greeting, ReceiverId: id));
        }

        // Counts the follow only if the id was not in the list yet, so a repeated answer does not
        // raise the number twice.
        Count(id, fans: _follows.Add(id) ? 1 : 0);
        Refresh(id);
        UIPopupTips.ShowLocalized("Friend_FollowSuccess");
    }

    private void OnUnfollowed(string id)
    {
        Count(id, fans: _follows.Remove(id) ? -1 : 0);
        // The player may still be a fan, so _fans is left alone.
        _mutual.Remove(id);
        _newMutual.Remove(id);
        UIPopupTips.ShowLocalized("Friend_UnFollowSuccess");
    }

    [CsTcpMsgCallback(CSMsgID.NTF_FOLLOW_LIST)]
    private void OnNtfFollowList(CSTcpMsg msg)
    {
        foreach ((string id, bool isMutual) in msg.Ntf.FollowList?.Follows ?? [])
        {
            if (isMutual)
            {
                _mutual.Add(id);
            }

            _follows.Add(id);
            Refresh(id);
        }

        // Must come after the loop, when _mutual is complete. Marks outlive a login, and those of
        // players who are no longer mutual go here: marks A and B with mutual B and C leave B.
        _newMutual.IntersectWith(_mutual.Ids);
        ReqMoreFans();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_NEW_FOLLOWER)]
    private void OnNtfNewFollower(CSTcpMsg msg)
    {
        if (msg.Ntf.NewFollower?.Fans is not { Length: > 0 } id)
        {
            return;
        }

        // A fan whom the player already follows becomes mutual. A pair that is known already gets
        // no second mark.
        if (_follows.Contains(id) && _mutual.Add(id))
        {
            _newMutual.Add(id);
        }

        // For a fan who is already held no count changes. The setting decides only about the mark;
        // the list and both counts change either way.
        if (_fans.Add(id))
        {
            if (GameSettings.Instance.NewFollowerTipsOn)
            {
                _newFans.Add(id);
            }

            Refresh(id);
            Count(id, follows: 1);
            Properties.AddProperty(PropertyType.PROPERTY_FANSCOUNT, 1);
        }

        NotifyChange();
    }

    // Only some pages of fans are held, so the count falls whether or not this one is among them.
    [CsTcpMsgCallback(CSMsgID.NTF_LOST_FOLLOWER)]
    private void OnOnNtfLostFollower(CSTcpMsg msg)
    {
        if (msg.Ntf.LostFollower?.Fans is not { } id)
        {
            return;
        }

        // Removing an id that is not held does nothing, so no list needs a check first.
        _mutual.Remove(id);
        _newMutual.Remove(id);
        _fans.Remove(id);
        _newFans.Remove(id);
        Count(id, follows: -1);
        Properties.AddProperty(PropertyType.PROPERTY_FANSCOUNT, -1);
        NotifyChange();
    }
}
