using System.Diagnostics;
using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>The whole game, played by orders from the standard input. An error in its log ends it.</summary>
internal sealed class RemotePlayer(Driver driver, int health)
{
    private const int FramesOfASecond = 5;
    private const double RealFrameSeconds = 1.0 / 60;
    private const int MostFramesToReturn = 60 * 120;

    private PlayerReport _report = new();

    private static bool IsPlaying => BattleRunState.IsInstanceActive && !BattleRunState.Instance.IsSpeedUp;

    public static int Serve(int health)
    {
        using var errors = new LoggedErrors();
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        using var driver = new Driver();
        var player = new RemotePlayer(driver, health);
        while (Enum.TryParse(Console.ReadLine(), out PlayerOrder order))
        {
            player.Follow(order);
            if (errors.Take() is [_, ..])
            {
                return 1;
            }

            Console.WriteLine(JsonSerializer.Serialize(player._report));
        }

        return 0;
    }

    private static FrameCommand NextCommand(BattlePlayer self)
    {
        int slot = Random.Shared.Next(5);
        return Random.Shared.Next(12) switch
        {
            0 => new CommandAddPlayerExp(),
            1 => new CommandRefreshShop(),
            _ => new CommandMoveChessman
            {
                MoveType = CommandMoveChessman.EMoveType.StoreToBattle,
                SrcCardEntId = self.ShopCards.ElementAtOrDefault(slot)?.Res.EntityResId ?? 0,
                CurX = slot,
                TargetX = Random.Shared.Next(8),
                TargetY = Random.Shared.Next(4),
            },
        };
    }

    private void Follow(PlayerOrder order)
    {
        switch (order)
        {
            case PlayerOrder.Join:
                LiveGame.PressLogin(driver);
                LiveGame.ChooseName(driver, $"Player{Environment.ProcessId}");
                DriveScript.ShortenMatches(BattleConfig.Instance, health);
                HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
                driver.WaitUntil(() => SelfPlayerInfo.Instance.MatchingInfo.IsMatching);
                break;
            case PlayerOrder.Return:
                Boot.StartGame();
                DriveScript.ShortenMatches(BattleConfig.Instance, health);
                driver.WaitUntil(() => HallConnector.Instance.State == ConnectionState.Online);
                _report = _report with { SecondsToReturn = TimeTheReturn() };
                Observe();
                break;
            default:
                PlayASecond();
                break;
        }
    }

    private double TimeTheReturn()
    {
        var total = Stopwatch.StartNew();
        for (int frames = 0; !IsPlaying; frames++)
        {
            if (frames == MostFramesToReturn)
            {
                throw new IOException("The game has not found back into its match.");
            }

            double due = total.Elapsed.TotalSeconds + RealFrameSeconds;

            // The stopwatch counts the wait for an answer, but on a busy machine it must not end in a time-out.
            bool isWaiting = BattleConnector.Instance.Network.IsAwaitingServer || HallConnector.Instance.Network.IsAwaitingServer;
            Application.StepUnseen(isWaiting ? 0 : RealFrameSeconds);
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, due - total.Elapsed.TotalSeconds)));
        }

        return total.Elapsed.TotalSeconds;
    }

    private void PlayASecond()
    {
        if (IsPlaying && BattleStuff.HostPlayer is { IsFinish: false, Context.CurPhase: RoundPhase.Prepare } self)
        {
            FrameCommand command = NextCommand(self);
            command.PlayerControlID = self.ID;
            FrameCommandHelper.Send(command, (_, result) =>
                _report = _report with { CommandsDone = _report.CommandsDone + (result == CommandExecResult.Success ? 1 : 0) });
        }

        for (int frame = 0; frame < FramesOfASecond; frame++)
        {
            driver.Step(1.0 / FramesOfASecond);
            Observe();
        }
    }

    private void Observe()
    {
        if (_report.Digest == null && BattleStuff.HostPlayer is { Context: var match } self)
        {
            ulong? digest = match.Finished ? StateDigest.OfMatch(match) : null;
            _report = _report with { Round = (int)match.CurRound, IsOut = self.IsFinish, Digest = digest };
        }
    }
}
