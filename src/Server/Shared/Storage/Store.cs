using Microsoft.Data.Sqlite;

namespace Vexmoor.Server;

/// <summary>The server's file: records of (owner, kind, JSON), and unique keys. The first write opens a transaction.</summary>
public sealed class Store : IDisposable
{
    public const string FileName = "server.db";

    private const int Busy = 5;
    private const int Full = 13;
    private static readonly TimeSpan Calm = TimeSpan.FromSeconds(2);

    private readonly TimeProvider _time;
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private bool _isWriting;
    private bool _isMerged;
    private long _calmSince;

    /// <param name="isDurable">
    /// False does not wait for the disk: a crash of the process still loses nothing, one of the machine may.
    /// </param>
    /// <exception cref="StartException">The file is locked, damaged or cannot be written.</exception>
    public Store(string path, bool isDurable, TimeProvider time)
    {
        _time = time;
        _connection =
            new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 1 }.ToString());
        try
        {
            _connection.Open();
            Run("PRAGMA locking_mode = EXCLUSIVE");
            Run(isDurable ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = OFF");
            Run("PRAGMA journal_mode = WAL");

            // An owner's records lie side by side, so a commit writes few pages.
            Write("CREATE TABLE IF NOT EXISTS state (owner TEXT, kind TEXT, json TEXT NOT NULL, PRIMARY KEY (owner, kind)) WITHOUT ROWID");
            Write("CREATE TABLE IF NOT EXISTS keys (kind TEXT, key TEXT, owner TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID");
            Commit();
            if (Run("PRAGMA quick_check(1)") is not "ok" and var finding)
            {
                throw new InvalidDataException(finding?.Split('\n')[^1]);
            }
        }
        catch (Exception error) when (error is SqliteException or InvalidDataException)
        {
            Dispose();
            throw Unusable(path, error);
        }
    }

    public static StartException Unusable(string path, Exception error) => new((error as SqliteException)?.SqliteErrorCode switch
    {
        Busy => $"{path} is locked by another program. Close that program and start again.",
        Full => $"The disk with {path} is full. Make some room on it and start again.",
        _ => $"{path} is damaged or cannot be written ({error.Message}). "
            + $"Put a copy back and delete {FileName}-wal beside it, or move both away to start with no accounts.",
    });

    public string? Read(string owner, string kind) => Run("SELECT json FROM state WHERE kind = $0 AND owner = $1", kind, owner);

    public void Save(string owner, string kind, string json) =>
        Write("INSERT OR REPLACE INTO state (kind, owner, json) VALUES ($0, $1, $2)", kind, owner, json);

    public void Delete(string owner, string kind) => Write("DELETE FROM state WHERE kind = $0 AND owner = $1", kind, owner);

    public List<string> OwnersOf(string kind)
    {
        using SqliteDataReader rows = Prepare("SELECT owner FROM state WHERE kind = $0 ORDER BY owner", kind).ExecuteReader();
        List<string> owners = [];
        while (rows.Read())
        {
            owners.Add(rows.GetString(0));
        }

        return owners;
    }

    public string? OwnerOfKey(string kind, string key) => Run("SELECT owner FROM keys WHERE kind = $0 AND key = $1", kind, key);

    /// <summary>False when the key is somebody else's.</summary>
    public bool TryClaimKey(string kind, string key, string owner)
    {
        Write("INSERT OR IGNORE INTO keys (kind, key, owner) VALUES ($0, $1, $2)", kind, key, owner);
        return OwnerOfKey(kind, key) == owner;
    }

    public void ReleaseKey(string kind, string key) => Write("DELETE FROM keys WHERE kind = $0 AND key = $1", kind, key);

    public void Commit()
    {
        if (_isWriting)
        {
            Run("COMMIT");
            _isWriting = _isMerged = false;
            _calmSince = _time.GetTimestamp();
        }
    }

    /// <summary>
    /// Brings the file itself up to date when nothing has been saved for a moment. Until then what is newest lies beside it, and a copy
    /// of the file lacks it.
    /// </summary>
    public void MergeWhenCalm()
    {
        if (_isMerged || _time.GetElapsedTime(_calmSince) < Calm)
        {
            return;
        }

        try
        {
            _isMerged = true;
            Run("PRAGMA wal_checkpoint(TRUNCATE)");
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Full)
        {
            // Nothing is lost, and there may be room again after another such moment.
            _isMerged = false;
            _calmSince = _time.GetTimestamp();
        }
    }

    public void Rollback()
    {
        // After some errors, such as a full disk, SQLite has rolled back by itself.
        if (_isWriting && SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) == 0)
        {
            Run("ROLLBACK");
        }

        _isWriting = false;
    }

    public void Dispose()
    {
        foreach (SqliteCommand command in _commands.Values)
        {
            command.Dispose();
        }

        _connection.Dispose();
    }

    private void Write(string sql, params ReadOnlySpan<string> values)
    {
        if (!_isWriting)
        {
            Run("BEGIN IMMEDIATE");
            _isWriting = true;
        }

        Run(sql, values);
    }

    private string? Run(string sql, params ReadOnlySpan<string> values) => Prepare(sql, values).ExecuteScalar() as string;

    private SqliteCommand Prepare(string sql, params ReadOnlySpan<string> values)
    {
        if (!_commands.TryGetValue(sql, out SqliteCommand? command))
        {
            _commands[sql] = command = new SqliteCommand(sql, _connection);
            for (int i = 0; i < values.Length; i++)
            {
                command.Parameters.Add($"${i}", SqliteType.Text);
            }
        }

        for (int i = 0; i < values.Length; i++)
        {
            command.Parameters[i].Value = values[i];
        }

        return command;
    }
}
