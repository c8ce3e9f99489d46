namespace Vexmoor.Server.Tests;

public class VerdictTests : RelayTest
{
    [Fact]
    public void TheMajorityDecidesTheEndOnceAndADissentIsLogged()
    {
        Link[] links = PlayAWhile();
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
    public void OneOfTwoEndsOnlyTheirOwnMatchWhileTheOtherPlaysOnOrReconnects()
    {
        Link cheat = Join(1), honest = Join(3);
        Pass(150_000);
        ReportRound(honest, 2);
        ReportFall(cheat, player: 3);
        ReportEnd(cheat, winner: 1);
        Pass(100_000);
        ReportRound(honest, 3);
        Server.Disconnected(honest);
        Pass(100_000);
        honest = Join(3);
        Pass(100_000);
        Assert.Equal((1, 0), (cheat.Heard(CSMsgID.NTF_PVP_END).Length, honest.Heard(CSMsgID.NTF_PVP_END).Length));
        Assert.Empty(honest.Heard(CSMsgID.NTF_PLAYER_FINISH));

        ReportEnd(honest, winner: 2);
        Assert.Equal(2u, Relay.Result?.CampResult.Camp[0].Camp);
        Assert.Equal(2u, Assert.Single(honest.Heard(CSMsgID.NTF_PVP_END)).PvpEnd.CampResult.Camp[0].Camp);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 15_000)]
    public void WhoHasReportedIsToldHoweverSilentTheOthersAre(bool leave, int patienceMs)
    {
        Link[] links = PlayAWhile();
        if (leave)
        {
            Array.ForEach(links[1..], Server.Disconnected);
        }

        ReportFall(links[0], player: 1);
        ReportEnd(links[0], winner: 2);
        Assert.Equal(leave ? 1 : 0, links[0].Heard(CSMsgID.NTF_PLAYER_FINISH).Length);

        Pass(patienceMs);
        Assert.Equal((1, 1), (links[0].Heard(CSMsgID.NTF_PLAYER_FINISH).Length, links[0].Heard(CSMsgID.NTF_PVP_END).Length));

        // Much later nobody expects the others back, and all is decided once more, for them.
        Pass(300_000);
        Assert.NotNull(Relay.Result);
        Assert.Equal((1, 1), (links[0].Heard(CSMsgID.NTF_PLAYER_FINISH).Length, links[0].Heard(CSMsgID.NTF_PVP_END).Length));
    }

    [Fact]
    public void WhoWasAwayHearsOfTheirFallAndTheEndWhenTheirOwnClientGetsThere()
    {
        Link[] links = PlayAWhile();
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
    public void WhoMissesTheVerdictOnTheirReportHearsItWhenTheLineIsBack()
    {
        Link[] links = PlayAWhile();
        ReportFall(links[0], player: 1);
        ReportEnd(links[0], winner: 2);
        Server.Disconnected(links[0]);
        Array.ForEach(links[1..], link => ReportFall(link, player: 1));
        Array.ForEach(links[1..], link => ReportEnd(link, winner: 2));
        Link back = Join(1);
        Assert.Equal(2, back.Received.Count);

        Ask(back, new(CSMsgID.REQ_PVP_SEQS) { Req = { PvpSeqs = new() { BeginSeqIndex = (uint)Relay.Sequences.Count } } });
        Assert.Equal((1, 1), (back.Heard(CSMsgID.NTF_PLAYER_FINISH).Length, back.Heard(CSMsgID.NTF_PVP_END).Length));
    }

    [Fact]
    public void ReportsBeforeTheirTimeOrOfStrangersAreRefused()
    {
        Assert.Equal(RESULT.FAIL, ReportFall(Join(1), player: 1));
        Link link = Begin()[0];
        Assert.Equal(RESULT.FAIL, ReportFall(link, player: 9));
        Assert.Equal(RESULT.FAIL, ReportFall(link, player: 1, deathIndex: 2));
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

    private RESULT ReportFall(Link link, uint player, uint deathIndex = 0)
    {
        var report = new CSReqPlayerFinish { PvpId = MatchId, PlayerFinish = new() { PlayerIndex = player, DeathIndex = deathIndex } };
        return Ask(link, new(CSMsgID.REQ_PLAYER_FINISH) { Req = { PlayerFinish = report } }).ErrCode;
    }

    private void ReportRound(Link link, uint round) =>
        Ask(link, new(CSMsgID.REQ_ROUND_REPORT) { Req = { RoundReport = new() { Round = round } } });

    private Link[] PlayAWhile()
    {
        Link[] links = Begin();
        Pass(120_000);
        return links;
    }
}
