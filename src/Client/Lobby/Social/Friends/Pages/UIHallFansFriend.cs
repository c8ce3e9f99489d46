/*
 * Lists the fans and asks for more of them on opening and whenever the list is scrolled or pulled
 * past its end. Scrolling starts LoadMore, which sends the request and runs a timed loading text;
 * while that routine runs, further scrolling is ignored.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>The players who follow the player. More of them are fetched at the end of the list.</summary>
[ResourceConfig("UI/Prefabs/Hall/Friends/UIHallFansFriend")]
public sealed class UIHallFansFriend() : RelationPage(FRIENDTYPE.FANS)
{
    private const float PullDistance = 175;
    private const float LoadingStepSeconds = 0.3f;
    private const int LoadingSteps = 10;

    private static readonly string[] LoadingKeys = ["Friend_loadIng0", "Friend_loadIng1", "Friend_loadIng2"];

    public Toggle ButtonShowFnas = null!;
    public Text TextLoading = null!;

    private Routine? _loading;

    public override uint param => AttachTab.FansFriend;

    protected override float PollSeconds => 5;

    private static long FanCount => SelfPlayerInfo.Instance.playerProperty.GetProperty(PropertyType.PROPERTY_FANSCOUNT);

    public void OnShowNewFnasAkt(bool isOn) => GameSettings.Instance.NewFollowerTipsOn = isOn;

    protected override void ShowCount() => TextValue.SetKey("Friend_FanCount", FanCount);

    // A wheel cannot pull, so reaching the end is enough while fans are missing.
    protected override void OnScrolled(float pastEnd)
    {
        // The server's fan count is compared with the fans held here: while some are missing the
        // threshold is -1, so merely reaching the end loads more; with none missing, it takes a
        // pull of 175.
        bool areMissing = Friends.GetFriendIdsByType(FRIENDTYPE.FANS).Count < FanCount;
        if (pastEnd >= (areMissing ? -1 : PullDistance) && _loading is not { IsRunning: true })
        {
            StartRoutine(ref _loading, LoadMore());
        }
    }

    protected override void OnEnable()
    {
        ButtonShowFnas.SetSilently(GameSettings.Instance.NewFollowerTipsOn);
        TextLoading.SceneObject.SetActive(false);
        Friends.ReqMoreFans();
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        // Stopping midway leaves the loading text as it was, so OnEnable hides it.
        _loading?.Stop();
        base.OnDisable();
    }

    private IEnumerator LoadMore()
    {
        Friends.ReqMoreFans();
        TextLoading.SceneObject.SetActive(true);
        // Ten steps of 0.3 seconds keep the text up for about 3 seconds, whether or not the answer
        // has come.
        for (int step = 0; step < LoadingSteps; step++)
        {
            TextLoading.Key = LoadingKeys[step % LoadingKeys.Length];
            yield return Wait.Seconds(LoadingStepSeconds);
        }

        TextLoading.SceneObject.SetActive(false);
    }
}
