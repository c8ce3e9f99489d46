/*
 * Checks that Instance creates an object only for classes tagged AutoCreateSingleton; others give
 * null until CreateInstance is called.
 */
namespace Vexmoor.Core.Tests;

public class SingletonTests
{
    [Fact]
    public void OnlyTaggedClassesAreCreatedOnAccess()
    {
        Assert.Null(Manual.Instance);
        Assert.Same(Manual.CreateInstance(), Manual.Instance);

        Automatic first = Automatic.Instance;
        Automatic.DestroyInstance();
        Assert.False(Automatic.HasInstance);
        Assert.NotSame(first, Automatic.Instance);
        // Both hooks see the object itself, so Instance must be set before Initialize and cleared
        // only after Uninitialize.
        Assert.Equal([first, first], first.SeenByHooks);
    }

    private sealed class Manual : Singleton<Manual>;

    [AutoCreateSingleton]
    private sealed class Automatic : Singleton<Automatic>
    {
        public List<Automatic> SeenByHooks { get; } = [];

        public override void Initialize() => SeenByHooks.Add(Instance);

        public override void Uninitialize() => SeenByHooks.Add(Instance);
    }
}
