using System.Diagnostics;
using System.Reflection;
using System.Text.Json;

namespace Vexmoor.Workbench.Tests;

/// <summary>Matches and fights on the game's own records.</summary>
public sealed class DeterminismTests : IDisposable
{
    private readonly LogCapture _log = new();

    public DeterminismTests() => BuiltRecords.Load();

    public void Dispose()
    {
        Presenter.Current = NullPresenter.Instance;
        _log.Dispose();
        Assert.Null(_log.Entries.Find(entry => entry.Type == LogType.Exception).StackTrace);
    }

    [Fact]
    public void AFreshProcessWithoutOptimisedCodePlaysTheSameMatchAsOneThatHasPlayedOthers()
    {
        var start =
            new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, "simulate", "--players", "4", "--seed", "7", "--json"])
            {
                RedirectStandardOutput = true,
                Environment = { ["DOTNET_TC_CallCounting"] = "0", ["DOTNET_EnableHWIntrinsic"] = "0" },
            };
        using Process other = Process.Start(start)!;
        Digests(players: 8, seed: 8, pace: 66);
        ulong here = Digests(players: 4, seed: 7, pace: 66)[^1];

        Assert.Equal($"{here:x16}", JsonDocument.Parse(other.StandardOutput.ReadToEnd()).RootElement.GetProperty("digest").GetString());
    }

    [Theory]
    [InlineData(0, 7, "ccf63265043800e0")]
    [InlineData(0, 11, "dbbf85682a4726b2")]
    [InlineData(2, 3, "27b1516b63fac311")]
    [InlineData(3, 5, "df30c9a7369e5310")]
    public void TheRulesAreThoseOfThisVersion(int modeEntry, ulong seed, string pinned)
    {
        string digest = $"{Digests(players: 8, seed, pace: 500, modeEntry)[^1]:x16}";

        Assert.True(digest == pinned, $"This match now ends with {digest}. Builds with different digests can't play together: "
            + "if the change of rules or records is wanted, pin the new digest here.");
    }

    [Fact]
    public void AMatchIsTheSameInEveryFrameAtAnyPaceShownOrNot()
    {
        List<ulong> unseen = Digests(players: 8, seed: 3, pace: 500);
        Presenter.Current = DispatchProxy.Create<IBattlePresenter, AgreeableView>();

        Assert.Equal(unseen, Digests(players: 8, seed: 3, pace: 1));
    }

    [Fact]
    public void ViewsThatThrowChangeNoFrameOfAMatch()
    {
        List<ulong> unseen = Digests(players: 4, seed: 3, pace: 66);
        Presenter.Current = DispatchProxy.Create<IBattlePresenter, FailingView>();

        Assert.Equal(unseen, Digests(players: 4, seed: 3, pace: 66));
        Assert.Superset(
            new HashSet<Type>
            {
                typeof(IBattlePresenter), typeof(IAreaView), typeof(IEntityView), typeof(IAvatarView),
            },
            FailingView.Failed);
        _log.Entries.Clear();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void FramesOfAFightAllocateNothingOnceThePoolsAreWarm(int seed)
    {
        var fight = new FightCost(seed, runs: 1, equipped: true);

        Assert.InRange(fight.Frames, 50, 600);
        Assert.InRange(fight.FramesThatAllocate, 0, 3);
    }

    private static List<ulong> Digests(int players, ulong seed, int pace, int modeEntry = 0)
    {
        using var match = new HeadlessMatch(BotMatch.Create(players, seed, modeEntry: modeEntry));
        List<ulong> digests = [];
        match.Context.FrameActionCallback += () => digests.Add(StateDigest.OfMatch(match.Context));
        while (!match.Context.Finished)
        {
            match.Advance(pace);
        }

        return digests;
    }
}
