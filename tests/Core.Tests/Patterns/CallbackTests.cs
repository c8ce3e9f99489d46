/*
 * Checks callbacks that find their method by name on a target object or a named type. SetMethod
 * chooses between stored arguments and, with dynamic, those of the caller. Counts supplies the
 * methods, which need the SerializableCallback mark to be bound.
 */
namespace Vexmoor.Core.Tests;

public class CallbackTests
{
    private static readonly Arg[] TextAndFlag =
        [new() { argType = Arg.ArgType.String, stringValue = "mail" }, new() { argType = Arg.ArgType.Bool, boolValue = true }];

    [Fact]
    public void BindsAgainAfterEveryChange()
    {
        var callback = new IntCallback();
        Assert.Equal(0, callback.Invoke());
        callback.SetMethod(null, new Counts(), nameof(Counts.Length), dynamic: false, TextAndFlag);
        Assert.Equal(4, callback.Invoke());
        callback.SetMethod(typeof(Counts).FullName, new Counts(), nameof(Counts.Total), dynamic: true, TextAndFlag);
        Assert.Equal(7, callback.Invoke());
        // Setting the member alone, without SetMethod, must also drop the bound method; otherwise
        // the next call would still return 7.
        callback.typeName = "System.Environment";
        Assert.Equal(0, callback.Invoke());
    }

    /// <summary>
    /// In turn: no such name, two parameters but no arguments, and no SerializableCallback mark.
    /// </summary>
    [Theory]
    [InlineData("Missing")]
    [InlineData(nameof(Counts.Length))]
    [InlineData(nameof(GetHashCode))]
    public void MissingMisfittingAndUnmarkedMethodsAreNotFound(string method) =>
        Assert.Throws<ArgumentException>(() => new IntCallback { target = new Counts(), methodName = method }.Invoke());

    [Fact]
    public void AnEventPassesTheCallersOrTheStoredArgumentsToALivingTarget()
    {
        var counts = new Counts();
        var counted = new SerializableEvent<int> { target = counts, methodName = nameof(Counts.Add), dynamic = true };
        counted.Invoke(1);
        counted.SetMethod(null, counts, nameof(Counts.Add), dynamic: false, new Arg { argType = Arg.ArgType.Int, intValue = 10 });
        // The stored 10 is added and the 1 passed here is ignored, so the sum is 1 + 10; the later
        // call on the dead target adds nothing.
        counted.Invoke(1);
        counts.IsAlive = false;
        counted.ClearCache();
        counted.Invoke(1);
        Assert.Equal(11, counts.Sum);
    }

    private sealed class Counts : IDestructible
    {
        public bool IsAlive { get; set; } = true;

        public int Sum { get; private set; }

        [SerializableCallback]
        public void Add(int amount) => Sum += amount;

        [SerializableCallback]
        public static int Total() => 7;

        [SerializableCallback]
        public int Length(string text, bool counted) => counted ? text.Length : 0;
    }
}
