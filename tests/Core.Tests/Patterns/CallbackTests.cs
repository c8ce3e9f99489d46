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
        callback.typeName = "System.Environment";
        Assert.Equal(0, callback.Invoke());
    }

    [Theory]
    [InlineData("Missing")]
    [InlineData(nameof(Counts.Length))]
    [InlineData(nameof(GetHashCode))]
    public void MissingMisfittingAndUnmarkedMethodsAreNotFound(string method) =>
        Assert.Throws<ArgumentException>(() => new IntCallback { target = new Counts(), methodName = method }.Invoke());

    private sealed class Counts
    {
        [SerializableCallback]
        public static int Total() => 7;

        [SerializableCallback]
        public int Length(string text, bool counted) => counted ? text.Length : 0;
    }
}
