using System.Collections;

namespace Vexmoor.Client;

// What the server can only learn from the client, and the definitions that the client can ask it for.
public sealed partial class ActivitiesDataMgr
{
    private const int ShareAttempts = 5;
    private const float ShareRetrySeconds = 2;

    private Routine? _shareRetry;

    /// <summary>Filled by <see cref="GetActivityData"/>.</summary>
    public IReadOnlyList<ActivityGroupDataWrap> GroupList { get; private set; } = [];

    /// <summary>By group; filled by <see cref="GetActivityData"/>.</summary>
    public IReadOnlyDictionary<uint, ActivityDataList> Activities { get; private set; } = new Dictionary<uint, ActivityDataList>();

    /// <summary>Reports that the player opened a screen, by its <see cref="FuncSkip"/>.</summary>
    public void SkipInterface(uint interfaceId, uint tabId) => HallRequest.Send(
        new(CSMsgID.REQ_SKIP_INTERFACE) { Req = { SkipInterface = new() { InterfaceId = interfaceId, TapId = tabId } } },
        options: HallRequestOptions.Lock);

    public void ShareGameInfo() => ReqShareImpl(attempt: 1);

    public void GetActivityData(IEnumerable<uint> groupIds, IDictionary<uint, ActivityIdList> activities) => HallRequest.Send(
        new(CSMsgID.REQ_GET_ACTIVITY_DATA)
        {
            Req = { GetActivityData = new() { GroupIdList = { groupIds }, Activities = { activities } } },
        },
        answer =>
        {
            GroupList = answer.GetActivityData?.Groups ?? [];
            Activities = answer.GetActivityData?.Activities ?? [];
        });

    private void ReqShareImpl(int attempt) => HallRequest.Send(
        new(CSMsgID.REQ_SHARE) { Req = { Share = new() } },
        onSuccess: _ =>
        {
            // A task led there, so the way goes back to it.
            if (UIHallActivities.HasInstance)
            {
                UIHallShare.DestroyInstance();
            }
        },
        then: answer =>
        {
            if (answer == null && attempt < ShareAttempts)
            {
                Scheduler.Instance.StartCoroutine(ShareAgain(attempt + 1), ref _shareRetry);
            }
        },
        options: HallRequestOptions.Lock);

    private IEnumerator ShareAgain(int attempt)
    {
        yield return Wait.Seconds(ShareRetrySeconds);
        ReqShareImpl(attempt);
    }
}
