using Google.Protobuf.Reflection;

namespace Vexmoor.Client;

/// <summary>
/// A request without an answer may have been carried out all the same. A new login ends that doubt: it brings the bag as it is, and the
/// server takes nothing more from the old line. What the bag has gained is shown then. Until then the screen stays locked, so that
/// nobody pays twice.
/// </summary>
public sealed class LateAnswers : AccountManager<LateAnswers>
{
    private const string LockKey = nameof(LateAnswers);

    /// <summary>For one login. Each further attempt locks the screen anew.</summary>
    private const float LockSeconds = 12;

    /// <summary>What the player held before; none while no answer is missing. A logout keeps it for the account's next login.</summary>
    private Dictionary<GoodsIds, int>? _held;

    private string _account = "";

    /// <summary>The first change of name is free.</summary>
    private string _name = "";

    private static HallConnector Hall => HallConnector.Instance;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public override void Initialize()
    {
        base.Initialize();
        Hall.ConnectionStateChangeCallback += LockDuringLogin;
        Hall.LoginDlg += Unlock;
    }

    public override void Uninitialize()
    {
        Hall.ConnectionStateChangeCallback -= LockDuringLogin;
        Hall.LoginDlg -= Unlock;
        base.Uninitialize();
    }

    /// <summary>Takes over a request whose answer is missing. False when it can't have moved items, so that its sender tells the player.</summary>
    public bool TakeOver(CSMsgID request)
    {
        bool movesItems = MovesItems(request);
        if (movesItems)
        {
            _name = _held == null ? SelfPlayerInfo.Instance.PlayerInfo.UserName : _name;
            _account = SelfPlayerInfo.Instance.UserId;
            _held ??= Bag.AllGoods.ToDictionary(goods => goods.Ids, goods => goods.Count);
        }

        // In the next frame, as this one may be closing the line or the game.
        if (movesItems || ChangesLooks(request))
        {
            Scheduler.Instance.RemoveTask(LogInAgain);
            Scheduler.Instance.AddSingleTask(LogInAgain);
        }

        return movesItems;
    }

    public override void OnLogin(CSRspLogin login)
    {
        if (_held is not { } held)
        {
            return;
        }

        _held = null;
        if (login.Id != _account)
        {
            return;
        }

        List<GoodsData> gains = [.. Bag.AllGoods.Where(goods => goods.Count > held.GetValueOrDefault(goods.Ids))];
        if (gains.Count > 0)
        {
            gains.Sort(GoodsData.ItemIComparerByQuality);
            gains.ForEach(Bag.AddNewGetGoods);
            UIPopupAward.Show(gains.Select(goods => GainOf(goods, held.GetValueOrDefault(goods.Ids))), Localization.GetText("Late_Gains"));
        }
        else if (PayManager.Instance.PayInfo == null)
        {
            bool hasWorked = SelfPlayerInfo.Instance.PlayerInfo.UserName != _name
                || held.Any(entry => Bag.GetGoodsCount(entry.Key.Id, entry.Key.InstanceId) < entry.Value);
            UIPopupTips.ShowLocalized(hasWorked ? "Late_Done" : "Late_Nothing");
        }
    }

    public override void Clear() => Scheduler.Instance.RemoveTask(LogInAgain);

    private static AppendAward GainOf(GoodsData goods, int before) =>
        new(new Award { Id = goods.ID, InstanceId = goods.InstanceId, Count = (uint)(goods.Count - before) }, before);

    private static void LogInAgain()
    {
        if (HallRequest.IsOnline)
        {
            Hall.Disconnect();
        }

        Hall.Reconnect();
    }

    private static void Unlock(CSTcpMsg? answer)
    {
        if (answer != null)
        {
            UIScreenLock.Remove(LockKey);
        }
    }

    // The first two name their items elsewhere: in a table and in a notice.
    private static bool MovesItems(CSMsgID request) =>
        request is CSMsgID.REQ_EXCHANGE_PASSPORT_GOODS or CSMsgID.REQ_REPORT_ORDER_INFO
        || MessageRegistry.FieldOf(MessageRegistry.ResponseTo(request))?.MessageType.Fields.InDeclarationOrder()
            .Any(field => field.FieldType == FieldType.Message
                && (field.MessageType == Award.Descriptor || field.MessageType == Consume.Descriptor)) == true;

    private static bool ChangesLooks(CSMsgID request) => request is CSMsgID.REQ_SET_ITEM or CSMsgID.REQ_UNSET_ITEM
        or CSMsgID.REQ_RANDOM_ITEM or CSMsgID.REQ_HEADPIC_SET or CSMsgID.REQ_USE_CHESS_PLAYER or CSMsgID.REQ_REMOVE_EXPIRE_ITEM;

    private void LockDuringLogin(ConnectionState old, ConnectionState state)
    {
        if (state == ConnectionState.Logining && _held != null && HallState.IsInstanceActive)
        {
            UIScreenLock.Add(LockKey, LockSeconds);
        }
    }
}
