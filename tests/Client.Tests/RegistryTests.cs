namespace Vexmoor.Client.Tests;

public class RegistryTests
{
    // Records name classes by their short names, and of two equal ones the later would silently win.
    [Fact]
    public void EveryRegisteredClassOfTheGameHasItsOwnShortName()
    {
        IEnumerable<Type> hidden = TypeFactory.Modules.SelectMany(module => module.GetTypes())
            .Where(type => !type.IsAbstract && !type.ContainsGenericParameters && type.HasAttr<TypeRegisterAttribute>())
            .Where(type => TypeFactory.GetTypeByName(type.Name) != type);

        Assert.Equal(["Vexmoor.Core", "Vexmoor.Simulation", "Vexmoor.Client"], TypeFactory.Modules.Take(3).Select(m => m.GetName().Name));
        Assert.Empty(hidden);
    }
}
