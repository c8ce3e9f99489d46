namespace Vexmoor.Workbench;

/// <summary>
/// The further games of a script, each with an account of its own at the first game's server. Time is shared: while one game acts,
/// all others and the server take as many seconds.
/// </summary>
public sealed class Companions : IDisposable
{
    /// <summary>Other games follow in steps of this length, as the server does.</summary>
    public const double StepSeconds = 0.1;

    private readonly Driver _driver;
    private readonly LiveGame _game;
    private readonly TextWriter _output;
    private readonly Dictionary<string, Companion> _all = [];
    private Companion? _acting;
    private double _owedSeconds;
    private int? _health;

    public Companions(Driver driver, LiveGame game, TextWriter output)
    {
        _driver = driver;
        _game = game;
        _output = output;
        driver.TimePassed = Follow;
    }

    /// <summary>Starts a game that logs in to a new account, or, after <see cref="Kill"/>, to the one that it had.</summary>
    public void Start(string name, uint level)
    {
        string secret = "";
        if (!_all.TryGetValue(name, out Companion? companion))
        {
            ScriptedPlayer owner = _game.Server.Join(name, level);
            owner.LogOut();
            secret = owner.LoginRequest.AuthSDKCode[Invitation.SecretParameter];
            companion = _all[name] = new Companion(name, _game.Server.Host!.Invitation);
        }
        else if (companion.IsRunning)
        {
            throw new UsageException($"{name}'s game runs already.");
        }

        companion.Start();
        Run(name, secret);
    }

    /// <summary>All games compute their matches with it, also those that start later.</summary>
    public void ShortenMatches(int health) => _health = health;

    public void Kill(string name) => Find(name).Kill();

    public void Freeze(string name, double seconds) => Find(name).FrozenSeconds = seconds;

    /// <summary>Has that player's game run a line. A failure there is thrown here.</summary>
    public void Run(string name, string line)
    {
        _acting = Find(name);
        _acting.FrozenSeconds = 0;
        try
        {
            CompanionReport report = Tell(_acting, line);
            for (; !report.IsDone; report = Tell(_acting))
            {
                _output.Write(report.Printed);
                _driver.Pass(report.Passed);
            }

            _output.Write(report.Printed);
            if (report.Failure != null)
            {
                throw new DriverException(report.Failure);
            }
        }
        finally
        {
            _acting = null;
        }
    }

    public void Dispose()
    {
        _driver.TimePassed = null;
        foreach (Companion companion in _all.Values)
        {
            companion.Dispose();
        }
    }

    private Companion Find(string name) => _all.GetValueOrDefault(name) is { IsRunning: true } companion
        ? companion
        : throw new UsageException($"Write 'game {name}' first.");

    private void Follow(double seconds)
    {
        _owedSeconds += seconds;
        if (_owedSeconds < StepSeconds)
        {
            return;
        }

        foreach (Companion companion in _all.Values.Where(companion => companion.IsRunning && companion != _acting))
        {
            if (companion.FrozenSeconds > 0)
            {
                companion.FrozenSeconds -= _owedSeconds;
            }
            else
            {
                Tell(companion, seconds: _owedSeconds);
            }
        }

        _owedSeconds = 0;
    }

    private CompanionReport Tell(Companion companion, string? line = null, double seconds = 0)
    {
        if (!_game.IsDelayed)
        {
            _game.Server.Resume();
        }

        CompanionReport report = companion.Ask(new CompanionOrder(line, seconds, Util.Clock.GetUtcNow(), _game.IsDelayed, _health));
        Array.ForEach(report.Errors, error => Log.Error($"{companion.Name}'s game: {error}"));
        return report;
    }
}
