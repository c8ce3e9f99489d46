namespace Vexmoor.Server;

/// <summary>
/// A listener: <c>void M(Player, TEvent)</c> for a player's event, <c>void M(TEvent)</c> for one of the world.
/// It also hears the events that derive from <c>TEvent</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HearsAttribute : Attribute
{
    public const int First = -100;
    public const int Last = 100;

    /// <summary>Lowest first; listeners of the same order go by the names of their class and method.</summary>
    public int Order { get; init; }
}
