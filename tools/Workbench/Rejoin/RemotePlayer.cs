/*
 * Plays the game without a display, as the child process that PlayerProcess talks to. Serve reads
 * one order a line, follows it and answers with one line of JSON. Follow either brings the game
 * into a match or plays a stretch of it, sending random moves on the way. Observe copies the state
 * of the match into the report, which lives on from order to order, while the moves are cleared
 * after each answer.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>The whole game, played by orders from the standard input. An error in its log ends it.</summary>
internal sealed class RemotePlayer(Driver driver, int health)
{
    private const int FramesOfASecond = 5;
    private const double RealFrameSeconds = 1.0 / 60;
    /// <summary>
    /// Two minutes at 60 frames a second.
    /// </summary>
    private const int MostFramesToReturn = 60 * 120;

    private readonly List<PlayedMove> _moves = [];
    private PlayerReport _report = new();

    /// <summary>
    /// A game that is still catching up at higher speed doesn't count as playing, so the time to
    /// return includes the catching up.
    /// </summary>
    private static bool IsPlaying => BattleRunState.IsInstanceActive && !BattleRunState.Instance.IsSpeedUp;

    public static int Serve(int health)
    {
        using var errors = new LoggedErrors();
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        using var driver = new Driver();
        var player = new RemotePlayer(driver, health);
        // The end of the input, or a line that is no order, ends the game with code 0.
        while (Enum.TryParse(Console.ReadLine(), out PlayerOrder order))
        {
            player.Follow(order);
            // Leaves without a report. The host then reads the end of the output and throws, so
            // the error isn't overlooked.
            if (errors.Take() is [_, ..])
            {
                return 1;
            }

            Console.WriteLine(JsonSerializer.Serialize(player._report with { Moves = [.. player._moves] }));
            player._moves.Clear();
        }

        return 0;
    }

    /// <summary>
    /// Buys experience or refreshes the shop in one case of twelve each; the other ten move a card
    /// from a random shop slot to a random cell. An empty slot gives card 0, and the command is
    /// sent all the same.
    /// </summary>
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
                // Has to be done again, because this is a new process whose rules know nothing of
                // the health given.
                DriveScript.ShortenMatches(BattleConfig.Instance, health);
                driver.WaitUntil(() => HallConnector.Instance.State == ConnectionState.Online);
                // The clock starts when the hall is online, so starting up isn't counted.
                _report = _report with { SecondsToReturn = TimeTheReturn() };
                Observe();
                break;
            case PlayerOrder.PlayCalmly:
                PlayAStep(movesPerSecond: 0.5);
                break;
            case PlayerOrder.PlayQuickly:
                PlayAStep(movesPerSecond: 4);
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

            // Sets the end of the frame before the work, so the sleep below fills up what is left:
            // after 10 ms of work it lasts about 6.7 ms.
            double due = total.Elapsed.TotalSeconds + RealFrameSeconds;

            // The stopwatch counts the wait for an answer, but on a busy machine it must not end in a time-out.
            bool isWaiting = BattleConnector.Instance.Network.IsAwaitingServer || HallConnector.Instance.Network.IsAwaitingServer;
            Application.StepUnseen(isWaiting ? 0 : RealFrameSeconds);
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, due - total.Elapsed.TotalSeconds)));
        }

        return total.Elapsed.TotalSeconds;
    }

    private void Move()
    {
        // Sends nothing while the game catches up, when the player is out, or outside the
        // preparation phase.
        if (!IsPlaying || BattleStuff.HostPlayer is not { IsFinish: false, Context.CurPhase: RoundPhase.Prepare } self)
        {
            return;
        }

        FrameCommand command = NextCommand(self);
        command.PlayerControlID = self.ID;
        double sent = Time.Real;
        // The answer may come frames later, so the wait is counted from the time kept here: 0.25 s
        // becomes 250 ms. Each answer is listed as a move, but only a success counts as a command
        // done.
        FrameCommandHelper.Send(command, (_, result) =>
        {
            _moves.Add(new PlayedMove(result, (Time.Real - sent) * 1000));
            _report = _report with { CommandsDone = _report.CommandsDone + (result == CommandExecResult.Success ? 1 : 0) };
        });
    }

    private void PlayAStep(double movesPerSecond)
    {
        // Turns the rate into a chance per step: were a step 0.1 s long, 0.5 moves a second would
        // be a chance of 5 percent. A step sends one move at most, so the product has to stay at 1
        // or below for the rate to hold.
        if (Random.Shared.NextDouble() < movesPerSecond * TableBench.StepSeconds)
        {
            Move();
        }

        driver.Step(TableBench.StepSeconds);
        Observe();
    }

    private void PlayASecond()
    {
        Move();
        // Looks after each frame and not once a second, so the end is caught close to the frame in
        // which it comes.
        for (int frame = 0; frame < FramesOfASecond; frame++)
        {
            driver.Step(1.0 / FramesOfASecond);
            Observe();
        }
    }

    private void Observe()
    {
        // Once there is a digest the report stays as it is, whatever becomes of the match. Without
        // a host player the last state is kept.
        if (_report.Digest == null && BattleStuff.HostPlayer is { Context: var match } self)
        {
            ulong? digest = match.Finished ? StateDigest.OfMatch(match) : null;
            _report = _report with { Round = (int)match.CurRound, IsOut = self.IsFinish, Digest = digest };
        }
    }
}
