/*
 * Plays each mode with a command from Meddler in every frame and checks that nothing is made or
 * lost that shouldn't be. PlayLive wraps each command in Audited, which compares the team's gold
 * and items before and after, while the loop itself checks card copies and boards; both report
 * into _faults, and the first fault ends the match. CatchUp then replays the recorded commands
 * from the same start at a large pace. The digests of both runs must agree frame by frame.
 */
namespace Vexmoor.Workbench.Tests;

/// <summary>Every mode of the game, with a made-up command in every frame.</summary>
public sealed class HostileMatchTests : IDisposable
{
    private readonly LogCapture _log = new();
    private readonly List<string> _faults = [];

    public HostileMatchTests() => BuiltRecords.Load();

    public void Dispose() => _log.Dispose();

    [Fact]
    public void NoCommandMakesGoldCardsOrItemsOrPartsTheClients()
    {
        for (int mode = 0; mode < BattleConfig.Instance.VexmoorModeCustom.Length; mode++)
        {
            int seed = 1 + mode;
            List<FrameCommand> sent = [];
            List<ulong> live = PlayLive(mode, seed, sent);

            Assert.Null(_log.Entries.Find(entry => entry.Type == LogType.Exception).StackTrace);
            // Faults are checked before the digests, because a fault cuts the live run short and
            // the lists would then differ anyway.
            Assert.True(_faults is [], _faults.FirstOrDefault());
            Assert.Equal(live, CatchUp(mode, seed, sent));
        }
    }

    /// <summary>
    /// Both runs must start here with the same mode and seed, or their digests can't be compared.
    /// </summary>
    private static HeadlessMatch Start(int mode, int seed, List<ulong> digests)
    {
        BattleCreateInfo info = BotMatch.Create(6, (ulong)seed, idle: true, mode);
        info.PlayerList[^1].IsComputer = true;
        var match = new HeadlessMatch(info);
        match.Context.FrameActionCallback += () => digests.Add(StateDigest.OfMatch(match.Context));

        // Rich players get to the star-ups and recipes.
        List<uint> parts = [.. BattleMetas.Instance.EquipmentList.Where(item => item.SrcList is not [_, ..]).Select(item => item.ResId)];
        // Each player gets two of every part, so even recipes that need a part twice are within
        // reach.
        match.Context.PlayerMgr.PlayerList.ForEach(player => player.SetEquips([.. parts, .. parts]));
        match.Context.RoundFinishCallback += () => match.Context.PlayerMgr.PlayerList.ForEach(player => player.SetGold(60));
        return match;
    }

    /// <summary>
    /// The time stamp is the frame's number in milliseconds of match time, which makes the command
    /// due in that frame.
    /// </summary>
    private static void Send(HeadlessMatch match, int frame, FrameCommand command) =>
        ((BaseFrameSynchr)match.Context.FrameSynchr).AddTimeStamp(frame * BaseFrameSynchr.DefaultMsPerFrame, command);

    /// <summary>The same commands on a client whose fights are far ahead of them.</summary>
    private static List<ulong> CatchUp(int mode, int seed, List<FrameCommand> sent)
    {
        List<ulong> digests = [];
        using HeadlessMatch match = Start(mode, seed, digests);
        foreach ((int frame, FrameCommand command) in sent.Index())
        {
            // The index counts from 0, but the live run sent its first command for frame 1. All
            // the commands are queued before the match moves.
            Send(match, frame + 1, command);
        }

        while (!match.Context.Finished)
        {
            match.Advance(500);
        }

        return digests;
    }

    /// <summary>
    /// Shop cards are left out, as the player hasn't paid for them; CopiesIn adds them itself.
    /// </summary>
    private static IEnumerable<ChessmanCardData> CardsOf(BattlePlayer player) =>
        [.. player.HandCards, .. player.MailboxCards, .. player.OwnPieces.Select(piece => piece.Data)];

    /// <summary>
    /// The copies in the pool and with the players must add up to the same number all match long. A
    /// merged card counts by its sources, so one assembled from three copies still counts as three.
    /// </summary>
    private static int CopiesIn(BattleContext context) =>
        context.CardPool.QualityCardPool.Sum(tier => tier.CardList.Sum(kind => Math.Abs(kind.LeftCnt)))
        + context.PlayerMgr.PlayerList.SelectMany(player => CardsOf(player).Concat(player.ShopCards))
            .SelectMany(card => card.AssembleSrcs)
            .Where(source => context.ModeCfgBase.HeroChessmanIds.Contains(source.Res.CardResId)).Sum(source => source.Count);

    /// <summary>Gold and what the copies cost; no sale brings more than that and a bargain.</summary>
    private static int WealthOf(BattleTeam team) => team.PlayerList.Sum(player =>
        player.Gold + CardsOf(player).SelectMany(card => card.AssembleSrcs).Sum(source => source.Count * source.Res.BuyPrice));

    /// <summary>A wildcard can stand for a copy of a dearer piece.</summary>
    private static int BargainOf(BattleTeam team) => team.PlayerList.SelectMany(CardsOf).Sum(card => card.AssembleSrcs
        .Where(source => source.Res.IsWildcard)
        .Sum(source => source.Count * Math.Max(0, card.Res.BuyPrice - source.Res.BuyPrice)));

    /// <summary>
    /// A composed item counts as its parts and a plain one as 1. Making a recipe from two parts
    /// therefore leaves the sum at 2.
    /// </summary>
    private static int PartsOf(BattleTeam team) => team.PlayerList.Sum(player => player.BattleArea.GroundEquipments
        .Select(item => EquipmentResManager.Instance.GetEquipmentDataById(item.EquipmentId)!)
        .Concat(player.EquipmentList).Concat(CardsOf(player).SelectMany(card => card.EquipmentList))
        .Sum(item => Math.Max(1, item.OrgSrcEquipemnts.Sum(part => part.Count))));

    private static bool HasSoundBoard(BattlePlayer player)
    {
        BattleArea area = player.BattleArea;
        List<ChessmanBattleData> pieces = player.BattleCardsData.Chessmans;
        // While the area can't be changed, cells aren't compared. In battle a player still in the
        // match may then have no more own pieces than the level allows.
        if (player.IsFinish || !area.IsModifiable)
        {
            return player.IsFinish || player.Context.CurPhase != RoundPhase.Battle || player.OwnPieces.Count <= player.MatchLevel;
        }

        // Equal counts together with each piece found in its own cell rule out stray occupants and
        // shared cells. Pieces beyond the player's own must be matched by the teammate's mirrored
        // share cards.
        return area.GridMgr.Grids.Count(cell => cell.OccupyEntity != null) == pieces.Count
            && pieces.All(piece => piece.Data.PosY < area.AreaHeight / 2
                && area.GridMgr.GetGrid(piece.Data.PosX, piece.Data.PosY)?.OccupyEntity == piece.Entity.Value)
            && pieces.Count - player.OwnPieces.Count == (player.Teammate?.ShareCards.Count(share => share.MirrorData != null) ?? 0);
    }

    private List<ulong> PlayLive(int mode, int seed, List<FrameCommand> sent)
    {
        List<ulong> digests = [];
        using HeadlessMatch match = Start(mode, seed, digests);
        List<BattlePlayer> players = match.Context.PlayerMgr.PlayerList;
        var meddler = new Meddler(seed);
        // Taken before the first command, as the number that each later frame is held to.
        int copies = CopiesIn(match.Context);
        while (!match.Context.Finished && _faults.Count == 0)
        {
            // Recorded first, so that the list's length is the frame number. The bare command is
            // kept, and the replay runs without the audit.
            sent.Add(meddler.Next(players));
            Send(match, sent.Count, new Audited(sent[^1], _faults));
            match.Advance(1);
            if (match.Context.CurRound > 40 || CopiesIn(match.Context) != copies || !players.TrueForAll(HasSoundBoard))
            {
                _faults.Add($"Mode {mode}, frame {match.Frame}: the match goes on for ever, has other copies or an unsound board.");
            }
        }

        // Without a star-up and a recipe the run would have passed without testing the rules most
        // likely to lose copies or items.
        BattlePlayerRoundStat[] rounds = [.. players.Where(player => !player.IsComputer).SelectMany(player => player.Stat.RoundStats)];
        if (!rounds.Any(round => round.UpgradeChessList.Count > 0) || !rounds.Any(round => round.EquipComposeList.Count > 0))
        {
            _faults.Add($"Mode {mode}: the commands never got as far as a star-up and a recipe.");
        }

        return digests;
    }

    /// <summary>Runs a command and counts what its team owns before and after.</summary>
    private sealed class Audited(FrameCommand command, List<string> faults) : FrameCommand
    {
        public override CommandExecResult Exec(BattleContext context)
        {
            // What the team owns has to be measured before the command runs, since the command
            // changes it in place.
            BattlePlayer player = context.PlayerMgr.GetPlayer(command.PlayerID)!;
            (int wealth, int parts) = (WealthOf(player.Team) + BargainOf(player.Team), PartsOf(player.Team));
            CommandExecResult result = command.Exec(context);

            // Lucky Dip may turn a piece into a dearer one; that is its game.
            bool isRicher = WealthOf(player.Team) > wealth && context.Modules.Count == 0;
            // Wealth may fall but not rise above the earlier sum plus the bargain: with 15 in gold
            // and cards and a bargain of 2, up to 17 passes.
            bool isOverloaded = CardsOf(player).Any(card => card.EquipmentList.Count > context.ModeCfgBase.ChessmanMaxEquipmentCnt);
            if (isRicher || isOverloaded || player.Gold < 0 || (PartsOf(player.Team) != parts && !player.IsFinish))
            {
                faults.Add($"Mode {context.ModeCfgBase.Id}, frame {ExecFrame}: {command} made or lost gold or items.");
            }

            return result;
        }
    }
}
