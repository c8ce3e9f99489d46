using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>The other end of a <see cref="Companion"/>. It plays by the orders on the standard input.</summary>
internal sealed class CompanionGame
{
    public const string Switch = "companion";

    private static readonly TimeSpan LargestClockDifference = TimeSpan.FromSeconds(2);

    private readonly Driver _driver;
    private readonly LoggedErrors _errors;
    private readonly StringWriter _printed = new();
    private double _unreportedSeconds;
    private bool _isServerStalled;
    private int? _health;

    private CompanionGame(DriveSession session)
    {
        _driver = session.Driver;
        _errors = session.Errors;
        _driver.IsServerStalled = () => _isServerStalled;
    }

    /// <summary>
    /// The first order's line is the secret of the account to log in to, or empty for a game that comes back and finds its account by
    /// itself. All others are lines of the script.
    /// </summary>
    public static void Serve(DriveSession session, Invitation server)
    {
        var game = new CompanionGame(session);
        game.Follow(secret =>
        {
            if (secret == "")
            {
                Boot.StartGame();
                LiveGame.WaitUntilOnline(game._driver);
                return;
            }

            LiveGame.KeepSecret(server, secret);
            LiveGame.EnterHall(game._driver);
        });

        var script = new DriveScript(game._driver, game._printed);
        while (game.Follow(script.Run))
        {
        }
    }

    /// <summary>False when there is no further order.</summary>
    private bool Follow(Action<string> run)
    {
        if (TakeOrder() is not { } order)
        {
            return false;
        }

        string? failure = null;
        if (order.Line == null)
        {
            _driver.Pass(order.Seconds);
        }
        else
        {
            failure = Lead(() => run(order.Line));
        }

        Report(isDone: true, failure);
        return true;
    }

    /// <summary>Does what takes time, which the other games have to follow. Returns what went wrong.</summary>
    private string? Lead(Action act)
    {
        _driver.TimePassed = ShareTime;
        try
        {
            act();
            return null;
        }
        catch (Exception failure) when (DriveScript.IsFailure(failure))
        {
            return failure.Message;
        }
        finally
        {
            _driver.TimePassed = null;
        }
    }

    private void ShareTime(double seconds)
    {
        _unreportedSeconds += seconds;
        if (_unreportedSeconds >= Companions.StepSeconds)
        {
            Report(isDone: false);
            _ = TakeOrder() ?? throw new EndOfStreamException("The first game has ended.");
        }
    }

    private CompanionOrder? TakeOrder()
    {
        if (Console.ReadLine() is not { } text)
        {
            return null;
        }

        CompanionOrder order = JsonSerializer.Deserialize<CompanionOrder>(text)!;
        _isServerStalled = order.IsServerStalled;
        if (order.Health is { } health && health != _health)
        {
            _health = health;
            DriveScript.ShortenMatches(BattleConfig.Instance, health);
        }

        TimeSpan difference = order.Now - Util.Clock.GetUtcNow();
        if (difference.Duration() > LargestClockDifference)
        {
            _driver.MoveClock(difference);
        }

        return order;
    }

    private void Report(bool isDone, string? failure = null)
    {
        var report = new CompanionReport(isDone, _unreportedSeconds, $"{_printed}", failure, _errors.Take());
        _unreportedSeconds = 0;
        _printed.GetStringBuilder().Clear();
        Console.WriteLine(JsonSerializer.Serialize(report));
    }
}
