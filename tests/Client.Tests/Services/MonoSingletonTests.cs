/*
 * Checks that a singleton component creates its own object under the services' root and that a
 * second component gives way to the first. Hooks records "+" and "-" for each initialization and
 * its end.
 */
namespace Vexmoor.Client.Tests;

public sealed class MonoSingletonTests : DownloadTest
{
    [Fact]
    public void TheFirstComponentStaysTheInstanceUntilItsObjectIsDestroyed()
    {
        Manager.CreateInstance();
        Manager first = Manager.Instance;
        Assert.Equal((nameof(Manager), GameServices.RootName), (first.Name, first.Transform.Parent?.Name));

        var other = new SceneObject("Other");
        Manager second = other.AddComponent<Manager>();
        // The twin component is destroyed before Initialize runs, but the object that carried it
        // stays alive.
        Assert.Equal((false, true, ""), (second.IsAlive, other.IsAlive, second.Hooks));
        Assert.Same(first, Manager.Instance);

        first.SceneObject.DestroyNow();
        Assert.False(Manager.HasInstance);
        Assert.Equal("+-", first.Hooks);
    }

    private sealed class Manager : MonoSingleton<Manager>
    {
        public string Hooks { get; private set; } = "";

        public override void Initialize() => Hooks += "+";

        public override void Uninitialize() => Hooks += "-";
    }
}
