/*
 * Checks how TypeFactory groups tagged classes into families and creates them by name, and how
 * resource tags pass to derived classes. The nested classes at the end are the data, and
 * RegisterTestClasses makes them known before a test runs.
 */
using System.Runtime.CompilerServices;

namespace Vexmoor.Core.Tests;

public class RegistryTests
{
    [Fact]
    public void AFamilyListsItsConcreteMembersByName()
    {
        // Piece itself, the abstract and the generic class are left out, and Defector belongs to
        // OtherKey through its own tag. Rook is in two families, by inheritance and by
        // HeavyAttribute.
        Assert.Equal([typeof(Bishop), typeof(Rook)], TypeFactory.GetTypes(typeof(Piece)));
        Assert.Equal([typeof(Defector)], TypeFactory.GetTypes(typeof(OtherKey)));
        Assert.Equal([typeof(Rook)], TypeFactory.GetTypes(typeof(HeavyAttribute)));
        Assert.Equal(2, TypeFactory.GetTypes(nameof(Piece)).Count);
        Assert.Empty(TypeFactory.GetTypes("Nothing"));
    }

    [Theory]
    [InlineData(nameof(Piece), typeof(Piece))]
    [InlineData(nameof(Bishop), typeof(Bishop))]
    [InlineData(nameof(Rook), null)]
    [InlineData(nameof(AbstractPiece), null)]
    [InlineData(nameof(OtherKey), null)]
    [InlineData("System.Object", null)]
    [InlineData(null, null)]
    public void OnlyRegisteredClassesWithAPlainConstructorAreCreated(string? name, Type? expected) =>
        Assert.Equal(expected, TypeFactory.CreateInstance(name)?.GetType());

    [Fact]
    public void ACreatorReplacesTheConstructor()
    {
        var made = new Defector();
        // The test leaves the creator registered, so a later CreateInstance of Defector in this
        // process would return this same object.
        TypeFactory.RegisterCreator(typeof(Defector), () => made);
        Assert.Same(made, TypeFactory.CreateInstance(nameof(Defector)));
    }

    [Fact]
    public void ResourceTagsAreInherited()
    {
        Assert.Equal("UI/Piece", ResourceConfigAttribute.GetResouceKey<Bishop>());
        Assert.False(ResourceConfigAttribute.GetUseBundle<OtherKey>());
        Assert.EndsWith("/Config/Pieces/7.bin", new ResIdAttribute(typeof(Bishop)).ResAttr?.GetResPath("7"));
    }

    /// <summary>
    /// A module initializer runs before other code of the assembly is used, so the tagged classes
    /// of other tests here, such as Heal and HomePage, are registered too.
    /// </summary>
    [ModuleInitializer]
    internal static void RegisterTestClasses() => TypeFactory.AddAssembly(typeof(RegistryTests).Assembly);

    [TypeRegister(typeof(Piece), true)]
    [ResourceConfig("UI/Piece")]
    [Resource("Config/Pieces")]
    public class Piece;

    [Heavy]
    public class Rook(int weight) : Piece
    {
        public int Weight => weight;
    }

    public class Bishop : Piece;

    public abstract class AbstractPiece : Piece;

    public class GenericPiece<T> : Piece;

    [TypeRegister(typeof(OtherKey), false)]
    public class Defector : Piece;

    public class OtherKey;

    public class HeavyAttribute : TypeRegisterAttribute;
}
