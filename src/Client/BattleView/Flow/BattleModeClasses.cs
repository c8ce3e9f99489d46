namespace Vexmoor.Client;

/// <summary>Chooses among the classes of a registered family by their <see cref="BattleModeAttribute"/>.</summary>
internal static class BattleModeClasses
{
    public static T? Create<T>(BattleMode mode)
        where T : class =>
            TypeFactory.CreateInstance(TypeFactory.GetTypes(typeof(T)).FirstOrDefault(type => BattleModeAttribute.Get(type) == mode)) as T;
}
