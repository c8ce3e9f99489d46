using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>An account within one transaction. What outlasts the transaction keeps the id, never this object or its records.</summary>
public sealed class Player
{
    internal const string NameKey = "name";
    internal const string ResidentPrefix = "NPC";

    private readonly World _world;

    internal Player(World world, string id)
    {
        _world = world;
        Id = id;
        IsOnline = Session != null;
    }

    public string Id { get; }

    /// <summary>A computer player of the ranking, who is never on line.</summary>
    public bool IsResident => Id.StartsWith(ResidentPrefix, StringComparison.Ordinal);

    /// <summary>Whether a notice would arrive. Grant nothing without it, unless the next login answer will show it.</summary>
    public bool IsOnline { get; internal set; }

    public Account Account => Get<Account>();

    public Inventory Inventory => Get<Inventory>();

    public Looks Looks => Get<Looks>();

    /// <summary>The hall login; during a login's own events it is still the one before.</summary>
    public Session? Session => _world.Sessions.Of(Id);

    internal Tables Tables => _world.Tables;

    /// <summary>Reads the record, or makes it. What has changed is saved with the transaction.</summary>
    public T Get<T>() where T : class, new() => _world.Records.Get<T>(Id);

    public void Replace<T>(T record) where T : class, new() => _world.Records.Replace(Id, record);

    public void Forget<T>() where T : class, new() => _world.Records.Forget<T>(Id);

    /// <summary>Heard at once; when a listener raises it, after the events raised before.</summary>
    public void Raise(object happened) => _world.Raise(this, happened);

    /// <summary>For an event that listeners fill in: heard at once in any case, and handed back.</summary>
    public T Ask<T>(T question) where T : class
    {
        _world.Tell(this, question);
        return question;
    }

    /// <summary>Sends a notice such as <see cref="CSNtfWeekIndex"/> after the commit; until then it may still be filled in.</summary>
    public void Notify(IMessage notice) => Notify(Notices.Of(notice));

    /// <summary>Dropped when the player is off line.</summary>
    public void Notify(CSTcpMsg notice)
    {
        if (IsOnline)
        {
            _world.AfterCommit(() => Session?.Send(notice));
        }
    }

    /// <summary>Takes a key that only one account can hold, such as a phone number. False when another holds it.</summary>
    public bool TryClaim(string kind, string key) => _world.Store.TryClaimKey(kind, key, Id);

    public void Release(string kind, string key)
    {
        if (_world.Store.OwnerOfKey(kind, key) == Id)
        {
            _world.Store.ReleaseKey(kind, key);
        }
    }

    /// <summary>False when another account has this name or id, in any letter case.</summary>
    public bool TryRename(string name)
    {
        if ((_world.Search(name) ?? this) != this)
        {
            return false;
        }

        Release(NameKey, Account.Name.ToUpperInvariant());
        Account.Name = name;
        return TryClaim(NameKey, name.ToUpperInvariant());
    }

    public void SetLevel(uint level)
    {
        if (Account.Level != level)
        {
            Account.Level = level;
            Raise(new LevelChanged(level));
        }
    }

    public void SetRating(uint rating)
    {
        if (Account.Rating != rating)
        {
            Account.Rating = rating;
            Raise(new RatingChanged(rating));
        }
    }

    /// <summary>The profile that others see.</summary>
    public Describing Describe(Player? viewer = null) => Ask(new Describing(new CSDTPlayerBaseInfo { Id = Id }, new CSDTStat(), viewer));

    public CSDTPlayerStatusInfo DescribeStatus() => Ask(new DescribingStatus(new CSDTPlayerStatusInfo
    {
        Id = Id,
        PlayerStatus = IsOnline ? PLAYERSTATUS.PLAYERSTATUS_HALL : PLAYERSTATUS.PLAYERSTATUS_OFFLINE,
        ApkVersion = Session?.Login.ApkVersion ?? "",
    })).Status;
}
