namespace Vexmoor.Server.Tests;

public sealed class ActivityTests : ServerTest
{
    private const uint FirstLogin = 101, FirstMatch = 102, SecondLogin = 201, FirstAccountLevel = 204, FirstStage = 1;

    private readonly ScriptedPlayer _ann;

    public ActivityTests() => _ann = Server.Join("Ann", level: 2);

    [Fact]
    public void ATaskPaysOnceAndOnlyFromItsDayOn()
    {
        Assert.Equal(
            [RESULT.SUCCESS, RESULT.AWARDS_BE_GOTTEN, RESULT.FAIL, RESULT.FAIL, RESULT.FAIL],
            new uint[] { FirstLogin, FirstLogin, FirstMatch, FirstAccountLevel, 999 }.Select(Claim));
        Assert.Equal(30, Server.CountOf(_ann.Id, "candy"));

        Server.MoveClock(TimeSpan.FromDays(1));
        Assert.True(_ann.Take<CSNtfPassDayBody>().Single().Activity.Groups[1].Activities[FirstAccountLevel].Unlock);
        Assert.Single(_ann.Take<CSNtfActivityData>());
        Assert.Equal([RESULT.SUCCESS, RESULT.SUCCESS, RESULT.FAIL], new[] { FirstAccountLevel, SecondLogin, FirstStage }.Select(Claim));

        _ann.PlayMatch(place: 8);
        Assert.Contains(_ann.Take<CSNtfActivityProgress>(), notice => notice is { Id: FirstStage, Progress: 4 });
        Assert.Equal(RESULT.SUCCESS, Claim(FirstStage));
    }

    [Fact]
    public void TheCalendarEndsAfterItsFourteenthDay()
    {
        Server.MoveClock(TimeSpan.FromDays(13));
        Assert.Empty(_ann.Take<CSNtfRemoveActivity>());
        Server.MoveClock(TimeSpan.FromDays(1));
        Server.MoveClock(TimeSpan.FromDays(1));
        Assert.Equal([1u], _ann.Take<CSNtfRemoveActivity>().Single().GroupId);
        Assert.Equal(RESULT.FAIL, Claim(FirstLogin));
        Assert.Equal([2u], _ann.LogIn().Activity.Groups.Keys);
    }

    [Fact]
    public void TheEarlyGiftIsClaimedOnce()
    {
        Assert.Equal(ALPHA_ACTIVITY_STATE.ALPHA_ACTIVITY_STATE_CAN_GET, _ann.Take<CSNtfAlphaActivity>()[^1].State);
        _ann.Do(new CSReqGetAlphaActivityAward());
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, _ann.Try(new CSReqGetAlphaActivityAward()));
        _ann.LogIn();
        Assert.Equal(ALPHA_ACTIVITY_STATE.ALPHA_ACTIVITY_STATE_AWARDED, _ann.Take<CSNtfAlphaActivity>().Single().State);
    }

    private RESULT Claim(uint task) => _ann.Try(new CSReqGetActivityAward { GroupId = 1, Id = task });
}
