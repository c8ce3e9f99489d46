using System.Reflection;

namespace Vexmoor.Client;

/// <summary>Data that belongs to the account that is logged in.</summary>
public interface IAccountData
{
    /// <summary>Runs at every login, also after a reconnection, when the player, the profile and the bag are filled.</summary>
    void OnLogin(CSRspLogin login);

    /// <summary>Runs at a logout, while the profile can still be written, and before another account's login. Forget everything.</summary>
    void Clear();
}

/// <summary>
/// The base of a lobby feature's data manager. Nothing has to register it: the first login makes it, and its methods with
/// <see cref="CsTcpMsgCallback"/> hear the hall server from then on. Managers are filled and cleared in the order of their names.
/// </summary>
[AutoCreateSingleton]
public abstract class AccountManager<T> : Singleton<T>, IAccountData where T : AccountManager<T>, new()
{
    private List<TcpNetwork> _heardLines = [];

    /// <summary>The connections besides the hall's on which the manager's notifications may arrive.</summary>
    protected virtual TcpNetwork[] OtherLines => [];

    public override void Initialize()
    {
        _heardLines = [HallConnector.Instance.Network, .. OtherLines];
        _heardLines.ForEach(line => line.RegisterMsgCallback(this));
    }

    public override void Uninitialize() => _heardLines.ForEach(line => line.UnregisterMsgCallback(this));

    public virtual void OnLogin(CSRspLogin login)
    {
    }

    public abstract void Clear();
}

/// <summary>Every <see cref="AccountManager{T}"/> of the client. One that fails is logged, and the others still run.</summary>
internal static class AccountManagers
{
    private static readonly PropertyInfo[] Instances = [.. typeof(IAccountData).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IAccountData)))
        .OrderBy(type => type.Name, StringComparer.Ordinal)
        .Select(type => type.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy))
        .OfType<PropertyInfo>()];

    public static void ForEach(Action<IAccountData> action)
    {
        foreach (PropertyInfo instance in Instances)
        {
            Guarded.Call(() => action((IAccountData)instance.GetValue(null)!));
        }
    }
}
