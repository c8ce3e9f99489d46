namespace Vexmoor.Client;

/// <summary>Which tabs have something waiting. The manager that knows registers a rule for its tab in its Initialize.</summary>
public static class RedPoints
{
    private static readonly Dictionary<uint, Func<bool>> Rules = [];

    /// <summary>Holds until the game stops. A <see cref="PageHost"/> asks the rule a few times a second, so it should be cheap.</summary>
    public static void Register(uint tab, Func<bool> hasNews)
    {
        Rules[tab] = hasNews;
        Singletons.Created(Rules.Clear);
    }

    public static bool Has(uint tab) => Rules.TryGetValue(tab, out Func<bool>? hasNews) && hasNews();
}
