/*
 * Plays bot matches without a client and compares them by the digest of the match state taken at
 * each frame. Digests runs one match through InTurns, which hooks a digest to the frame callback
 * of each match and advances the unfinished ones in turn. Each test changes something that must
 * not matter, such as pace, presenter, thread or process, and expects equal digests.
 * Presenter.Current is static, so Dispose puts the null presenter back for the tests that follow.
 */
using System.Diagnostics;
using System.Reflection;
using System.Text.Json;

namespace Vexmoor.Workbench.Tests;

/// <summary>Matches and fights on the game's own records.</summary>
public sealed class DeterminismTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so what loading the records logs is
    /// captured too.
    /// </summary>
    private readonly LogCapture _log = new();

    public DeterminismTests() => BuiltRecords.Load();

    public void Dispose()
    {
        Presenter.Current = NullPresenter.Instance;
        _log.Dispose();
        // Find returns a default entry when no exception was logged, and its StackTrace is null.
        Assert.Null(_log.Entries.Find(entry => entry.Type == LogType.Exception).StackTrace);
    }

    [Fact]
    public void AFreshProcessWithoutOptimisedCodePlaysTheSameMatchAsOneThatHasPlayedOthers()
    {
        // The child process runs while this one plays. Without call counting its methods stay at
        // the first, unoptimised tier, and without hardware intrinsics its arithmetic takes the
        // plain paths.
        var start =
            new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, "simulate", "--players", "4", "--seed", "7", "--json"])
            {
                RedirectStandardOutput = true,
                Environment = { ["DOTNET_TC_CallCounting"] = "0", ["DOTNET_EnableHWIntrinsic"] = "0" },
            };
        using Process other = Process.Start(start)!;
        // The result is dropped: this match only leaves used pools and statics behind for the
        // next.
        Digests(players: 8, seed: 8, pace: 66);
        ulong here = Digests(players: 4, seed: 7, pace: 66)[^1];

        Assert.Equal($"{here:x16}", JsonDocument.Parse(other.StandardOutput.ReadToEnd()).RootElement.GetProperty("digest").GetString());
    }

    [Theory]
    [InlineData(0, 7, "cb1affd633e34f41")]
    [InlineData(0, 11, "23d724da36dbb67d")]
    [InlineData(2, 3, "0d78ff6e0c3f5acf")]
    [InlineData(3, 5, "795b16820fb08547")]
    public void TheRulesAreThoseOfThisVersion(int modeEntry, ulong seed, string pinned)
    {
        // Only the last frame's digest is pinned, as sixteen hex digits with leading zeros.
        string digest = $"{Digests(players: 8, seed, pace: 500, modeEntry)[^1]:x16}";

        Assert.True(digest == pinned, $"This match now ends with {digest}. Builds with different digests can't play together: "
            + "if the change of rules or records is wanted, pin the new digest here.");
    }

    [Fact]
    public void AMatchIsTheSameInEveryFrameAtAnyPaceShownOrNot()
    {
        // The whole lists are compared, so the number of frames must agree as well as the last
        // state.
        List<ulong> unseen = Digests(players: 8, seed: 3, pace: 500);
        Presenter.Current = DispatchProxy.Create<IBattlePresenter, AgreeableView>();

        Assert.Equal(unseen, Digests(players: 8, seed: 3, pace: 1));
    }

    [Fact]
    public void MatchesThatRunAtOnceAreThoseThatRunAlone()
    {
        // Their rules differ, and the first ends long before the others.
        (int Players, ulong Seed, int ModeEntry)[] matches = [(2, 3, 0), (8, 4, 2), (8, 5, 3), (6, 6, 0)];
        // The spread runs each match to its end before the next is created, which gives the
        // baseline.
        List<ulong>[] alone = [.. matches.Select(match => Digests(match.Players, match.Seed, pace: 66, match.ModeEntry))];

        Assert.Equal(alone, InTurns([.. matches.Select(match => BotMatch.Create(match.Players, match.Seed, modeEntry: match.ModeEntry))]));

        // LongRunning gives each match a new thread instead of a pooled one that may have played
        // before. Each thread loads the records for itself first.
        Task<List<ulong>>[] onThreads = [.. matches.Select(match => Task.Factory.StartNew(
            () =>
            {
                BuiltRecords.Load();
                return Digests(match.Players, match.Seed, pace: 66, match.ModeEntry);
            },
            CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default))];
        Assert.Equal(alone, onThreads.Select(thread => thread.Result));
    }

    [Fact]
    public void ViewsThatThrowChangeNoFrameOfAMatch()
    {
        List<ulong> unseen = Digests(players: 4, seed: 3, pace: 66);
        Presenter.Current = DispatchProxy.Create<IBattlePresenter, FailingView>();

        Assert.Equal(unseen, Digests(players: 4, seed: 3, pace: 66));
        // The first set must be contained in the second: each of these interfaces has to have
        // thrown at least once, or the equal digests would prove little.
        Assert.Superset(
            new HashSet<Type>
            {
                typeof(IBattlePresenter), typeof(IAreaView), typeof(IEntityView), typeof(IAvatarView),
            },
            FailingView.Failed);
        // Exceptions logged on purpose here would otherwise fail the check in Dispose.
        _log.Entries.Clear();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void FramesOfAFightAllocateNothingOnceThePoolsAreWarm(int seed)
    {
        var fight = new FightCost(seed, runs: 1, equipped: true);

        // A fight that ends too soon would say nothing about steady frames.
        Assert.InRange(fight.Frames, 50, 600);
        Assert.InRange(fight.FramesThatAllocate, 0, 3);
    }

    private static List<ulong> Digests(int players, ulong seed, int pace, int modeEntry = 0) =>
        InTurns([BotMatch.Create(players, seed, modeEntry: modeEntry)], pace)[0];

    /// <summary>The digests of each match's frames. Each match is torn down when it ends, while the others go on.</summary>
    private static List<ulong>[] InTurns(BattleCreateInfo[] infos, int pace = 66)
    {
        HeadlessMatch[] matches = [.. infos.Select(info => new HeadlessMatch(info))];
        List<ulong>[] digests = [.. matches.Select(match =>
        {
            List<ulong> frames = [];
            match.Context.FrameActionCallback += () =>
            {
                // Matches take turns on one thread, so the current context must be switched before
                // any frame runs.
                Assert.Same(match.Context, BattleContext.Current);
                frames.Add(StateDigest.OfMatch(match.Context));
            };
            return frames;
        })];
        // Finished matches leave the list after the inner loop, since removing them inside it
        // would break the enumeration.
        for (List<HeadlessMatch> running = [.. matches]; running.Count > 0; running.RemoveAll(match => match.Context.Finished))
        {
            foreach (HeadlessMatch match in running)
            {
                match.Advance(pace);
                if (match.Context.Finished)
                {
                    match.Dispose();
                }
            }
        }

        return digests;
    }
}
