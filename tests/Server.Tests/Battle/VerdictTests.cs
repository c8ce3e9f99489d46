namespace Vexmoor.Server.Tests;

public class VerdictTests : RelayTest
{
    [Fact]
    public void TheMajorityDecidesTheEndOnceAndADissentIsLogged()
    {
        Link[] links = Begin();
        ReportEnd(links[0], winner: 1);
        ReportEnd(links[0], winner: 1);
        ReportEnd(links[1], winner: 2);
        Assert.Null(Relay.Result);

        ReportEnd(links[2], winner: 2);
        int sequences = Relay.Sequences.Count;
        Pass(1000);
        Assert.All(links, link => Assert.Equal(2u, Assert.Single(link.Heard(CSMsgID.NTF_PVP_END)).PvpEnd.CampResult.Camp[0].Camp));
        Assert.Equal(sequences, Relay.Sequences.Count);
        Assert.Contains(Log.Entries, entry => entry.Text.Contains("out of step"));
    }

    [Fact]
    public void OneOfTwoCannotEndTheMatchWhileTheOtherPlaysOnOrReconnects()
    {
        Link cheat = Join(1), honest = Join(3);
        Pass(60_000);
        ReportEnd(cheat, winner: 1);
        Pass(100_000);
        Server.Disconnected(honest);
        Pass(5000);
        honest = Join(3);
        Pass(100_000);
        Assert.Null(Relay.Result);

        ReportEnd(honest, winner: 2);
        Assert.Equal(2u, Relay.Result?.CampResult.Camp[0].Camp);
    }

    [Theory]
    [InlineData(true, 15_000)]
    [InlineData(false, 180_000)]
    public void ThoseWhoLeftOrKeepSilentAreNotWaitedForForEver(bool leave, int patienceMs)
    {
        Link[] links = Begin();
        if (leave)
        {
            Array.ForEach(links[1..], Server.Disconnected);
        }

        ReportEnd(links[0], winner: 1);
        Pass(patienceMs - 200);
        Assert.Null(Relay.Result);

        Pass(200);
        Assert.NotNull(Relay.Result);
    }

    [Fact]
    public void WhoWasAwayHearsOfTheirFallAndTheEndWhenTheirOwnClientGetsThere()
    {
        Link[] links = Begin();
        Server.Disconnected(links[2]);
        Array.ForEach(links[..2], link => ReportFall(link, player: 3));
        Array.ForEach(links[..2], link => ReportEnd(link, winner: 1));
        Link back = Join(3);
        Assert.Equal(2, back.Received.Count);

        ReportFall(back, player: 3);
        ReportEnd(back, winner: 1);
        ReportEnd(back, winner: 1);
        Assert.All([links[0], back], link =>
            Assert.Equal((1, 1), (link.Heard(CSMsgID.NTF_PLAYER_FINISH).Length, link.Heard(CSMsgID.NTF_PVP_END).Length)));
        Assert.Empty(Log.Entries);
    }

    [Fact]
    public void ReportsBeforeTheBeginOrOfStrangersAreRefused()
    {
        Assert.Equal(RESULT.FAIL, ReportEnd(Join(1), winner: 1));
        Assert.Equal(RESULT.FAIL, ReportFall(Begin()[0], player: 9));
    }

    [Fact]
    public void ReportsTooLargeToBeRepeatedAreRefused()
    {
        Link link = Begin()[0];
        var line = new CSDTPvpPlayerStat { UsrName = new string('x', CSTcpMsg.PackBufferLength) };
        var standings = new CSDTPvpCampResult { Camp = { new CSDTCampData { Camp = 1, PlayerStat = { line } } } };
        var fall = new CSReqPlayerFinish { PvpId = MatchId, PlayerFinish = new() { PlayerIndex = 3, CampResult = standings } };
        var end = new CSReqPvpEnd { PvpId = MatchId, CampResult = standings };

        Assert.Equal(RESULT.FAIL, Ask(link, new(CSMsgID.REQ_PLAYER_FINISH) { Req = { PlayerFinish = fall } }).ErrCode);
        Assert.Equal(RESULT.FAIL, Ask(link, new(CSMsgID.REQ_PVP_END) { Req = { PvpEnd = end } }).ErrCode);
    }

    private RESULT ReportEnd(Link link, uint winner)
    {
        var report = new CSReqPvpEnd { PvpId = MatchId, CampResult = new() { Camp = { new CSDTCampData { Camp = winner } } } };
        return Ask(link, new(CSMsgID.REQ_PVP_END) { Req = { PvpEnd = report } }).ErrCode;
    }

    private RESULT ReportFall(Link link, uint player)
    {
        var report = new CSReqPlayerFinish { PvpId = MatchId, PlayerFinish = new() { PlayerIndex = player } };
        return Ask(link, new(CSMsgID.REQ_PLAYER_FINISH) { Req = { PlayerFinish = report } }).ErrCode;
    }
}
