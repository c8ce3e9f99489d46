namespace Vexmoor.Server;

/// <summary>
/// Everything that is stored, as the running transaction sees it: the players, and the records that belong to none of them.
/// </summary>
public sealed class World(Store store, Features features, Sessions sessions, Tables tables)
{
    private const string Owner = "";

    private readonly Dictionary<string, Player> _players = [];
    private readonly Queue<(Player? Player, object Event)> _events = [];
    private List<Action>? _afterCommit;
    private bool _isRaising;

    /// <summary>Everybody with an account, residents too.</summary>
    public IEnumerable<Player> Players => Records.OwnersOf<Account>().Select(Open);

    public IEnumerable<Player> Online => sessions.All.Select(session => Open(session.AccountId));

    internal Records Records { get => _afterCommit != null ? field : throw NoTransaction(); } = new(store);

    internal Sessions Sessions => sessions;

    internal Tables Tables => tables;

    internal Store Store => store;

    public T Get<T>() where T : class, new() => Records.Get<T>(Owner);

    public Player? Find(string id) => _players.ContainsKey(id) || Records.Has<Account>(id) ? Open(id) : null;

    /// <summary>By id or by name, in any letter case.</summary>
    public Player? Search(string idOrName) =>
        Find(idOrName.ToUpperInvariant()) ?? FindByKey(Player.NameKey, idOrName.ToUpperInvariant());

    /// <summary>The player who holds this key; see <see cref="Player.TryClaim"/>.</summary>
    public Player? FindByKey(string kind, string key) => store.OwnerOfKey(kind, key) is { } id ? Open(id) : null;

    /// <summary>An event that concerns no single player.</summary>
    public void Raise(object happened) => Raise(null, happened);

    /// <summary>
    /// Runs after the answer has left, in order with the notices; never when the transaction fails. It cannot touch stored state.
    /// </summary>
    public void AfterCommit(Action action) => (_afterCommit ?? throw NoTransaction()).Add(action);

    /// <summary>Does the work whole or not at all. Handlers, listeners and commands are in a transaction already.</summary>
    /// <returns>Null when it is saved. A fault is logged and counts as a plain refusal.</returns>
    public Refusal? Transact(Action work)
    {
        if (_afterCommit != null)
        {
            throw new InvalidOperationException("A transaction is running already.");
        }

        List<Action> afterCommit = _afterCommit = [];
        try
        {
            work();
            Records.Flush();
            store.Commit();
        }
        catch (Exception error)
        {
            store.Rollback();
            if (error is not Refusal)
            {
                Log.Exception(error);
            }

            return error as Refusal ?? new Refusal(RESULT.FAIL, $"{error.GetType().Name}: {error.Message}") { Cause = error };
        }
        finally
        {
            Records.Clear();
            _players.Clear();
            _events.Clear();
            _isRaising = false;
            _afterCommit = null;
        }

        afterCommit.ForEach(action => Guarded.Call(action));
        return null;
    }

    /// <summary>The player with this id, whether or not the account exists yet.</summary>
    internal Player Open(string id) => _players.TryGetValue(id, out Player? player) ? player : _players[id] = new Player(this, id);

    internal void Raise(Player? player, object happened)
    {
        _events.Enqueue((player, happened));
        if (_isRaising)
        {
            return;
        }

        _isRaising = true;
        while (_events.TryDequeue(out (Player? Player, object Event) next))
        {
            Tell(next.Player, next.Event);
        }

        _isRaising = false;
    }

    internal void Tell(Player? player, object happened) => features.Tell(player, happened);

    private static InvalidOperationException NoTransaction() => new("Stored state can only be used inside a transaction.");
}
