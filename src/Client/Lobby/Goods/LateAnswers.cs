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
    private const string ProfileKey = "HeldBefore";

    /// <summary>For one login. Each further attempt locks the screen anew.</summary>
    private const float LockSeconds = 12;

    /// <summary>The gains of each such login, and those that a match has kept from the player, until the town shows them.</summary>
    private readonly Queue<AwardItem> _untold = new();

    private static HallConnector Hall => HallConnector.Instance;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <summary>
    /// What the player held before, as "item.instance.count,"; empty while no answer is missing. When the player waits for a word, a
    /// line with their name follows, as the first change of name is free. The next login may be that of a game that was left or closed
    /// meanwhile.
    /// </summary>
    private static string HeldBefore
    {
        get => AccountProfile.GetProfileString(ProfileKey);
        set
        {
            AccountProfile.SetProfileString(ProfileKey, value);
            AccountProfile.Save();
        }
    }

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

    /// <summary>
    /// Takes over a request whose answer is missing. False when it can't have moved items, so that its sender tells the player, and
    /// books the answer if it comes after all.
    /// </summary>
    /// <param name="isAsked">The player waits for a word, also when nothing came of it.</param>
    public bool TakeOver(CSMsgID request, bool isAsked)
    {
        if (!MovesItems(request))
        {
            return false;
        }

        string held = HeldBefore;
        if (held == "")
        {
            held = string.Concat(Bag.AllGoods.Select(goods => $"{goods.ID}.{goods.InstanceId}.{goods.Count},"));
        }

        HeldBefore = isAsked && !held.Contains('\n') ? $"{held}\n{SelfPlayerInfo.Instance.PlayerInfo.UserName}" : held;
        Lock();

        // In the next frame, as this one may be closing the line or the game.
        Scheduler.Instance.RemoveTask(LogInAgain);
        Scheduler.Instance.AddSingleTask(LogInAgain);
        return true;
    }

    public override void OnLogin(CSRspLogin login)
    {
        if (HeldBefore == "")
        {
            return;
        }

        string[] before = HeldBefore.Split('\n');
        Dictionary<GoodsIds, int> held = Parse(before[0]);
        HeldBefore = "";
        List<GoodsData> gains = [.. Bag.AllGoods.Where(goods => goods.Count > held.GetValueOrDefault(goods.Ids))];
        if (gains.Count > 0)
        {
            gains.Sort(GoodsData.ItemIComparerByQuality);
            gains.ForEach(Bag.AddNewGetGoods);
            Keep(new AwardItem(gains.Select(goods => GainOf(goods, held.GetValueOrDefault(goods.Ids))))
            {
                Title = Localization.GetText("Late_Gains"),
            });
            ShowGains();
        }
        else if (before is [_, var name])
        {
            bool hasWorked = SelfPlayerInfo.Instance.PlayerInfo.UserName != name
                || held.Any(entry => Bag.GetGoodsCount(entry.Key.Id, entry.Key.InstanceId) < entry.Value);
            UIPopupTips.ShowLocalized(hasWorked ? "Late_Done" : "Late_Nothing");
        }
    }

    /// <summary>For gains whose window was closed before the player had seen them. They are shown back in town.</summary>
    public void Keep(AwardItem gains) => _untold.Enqueue(gains);

    /// <summary>Before the windows close that show prizes. A match, a room or the end of a pass closes them unasked.</summary>
    public void KeepUnseen() => Array.ForEach([.. UIPopupAward.Unseen, .. UIHallEggShop.Unseen], Keep);

    /// <summary>Shows what the player has yet to see. Outside the hall it waits for the hall's own popups.</summary>
    public void ShowGains()
    {
        while (HallState.IsInstanceActive && _untold.TryDequeue(out AwardItem? gains))
        {
            UIPopupAward.Show(gains);
        }
    }

    public override void Clear()
    {
        Scheduler.Instance.RemoveTask(LogInAgain);
        _untold.Clear();
    }

    private static Dictionary<GoodsIds, int> Parse(string goods)
    {
        var counts = new Dictionary<GoodsIds, int>();
        foreach (string entry in goods.Split(','))
        {
            if (entry.Split('.') is [var item, var instance, var count]
                && uint.TryParse(item, out uint id) && uint.TryParse(instance, out uint instanceId) && int.TryParse(count, out int held))
            {
                counts[new GoodsIds(id, instanceId)] = held;
            }
        }

        return counts;
    }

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

    private static void LockDuringLogin(ConnectionState old, ConnectionState state)
    {
        if (state == ConnectionState.Logining)
        {
            Lock();
        }
    }

    private static void Lock()
    {
        if (HallState.IsInstanceActive && HeldBefore != "")
        {
            UIScreenLock.Add(LockKey, LockSeconds);
        }
    }
}
