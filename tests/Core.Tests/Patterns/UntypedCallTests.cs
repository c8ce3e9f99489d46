/*
 * Checks calls and arithmetic on types known only at run time, and the rule that shows a member
 * depending on the value of another. DelegateCreator finds a method by name and parameter types
 * and wraps it in a delegate that takes untyped arguments.
 */
namespace Vexmoor.Core.Tests;

public class UntypedCallTests
{
    [Fact]
    public void AnInstanceIsTheFirstArgumentAndWrongTypesAreRefused()
    {
        var cut = (DelegateCreator.Func2)DelegateCreator.CreateFuncDelegate(typeof(string), nameof(string.Substring), false, typeof(int))!;
        Assert.Equal("moor", cut("Vexmoor", 3));
        Assert.Throws<InvalidCastException>(() => cut("Vexmoor", "3"));

        List<int> list = [1];
        ((DelegateCreator.Action1)DelegateCreator.CreateActionDelegate(list.GetType(), nameof(list.Clear), false)!)(list);
        Assert.Empty(list);
        // No overload takes an int, which gives null, whereas asking for an instance method as a
        // static one throws.
        Assert.Null(DelegateCreator.CreateActionDelegate(list.GetType(), nameof(list.Clear), false, typeof(int)));
        Assert.Throws<ArgumentException>(() => DelegateCreator.CreateActionDelegate(list.GetType(), nameof(list.Clear), true));
    }

    [Fact]
    public void BuiltInNumbersWrapAndOtherTypesBringTheirOwnOperators()
    {
        Assert.Equal(short.MinValue, GenericOperators.Add(short.MaxValue, (short)1));
        Assert.Equal((ulong.MaxValue, '\0'), (GenericOperators.Dec(0UL), GenericOperators.Inc(char.MaxValue)));
        // 1 and -1 differ only in the sign bit as floats, so the XOR leaves just that bit, which
        // read as an int is int.MinValue.
        Assert.Equal(int.MinValue, GenericOperators.FloatAsInt(ExclusiveOrOperator<float>.Operator!(1, -1)));
        var cell = new IntVec2(3, 4);
        GenericOperators.Sub(ref cell, new(1, 1));
        Assert.Throws<InvalidOperationException>(() => GenericOperators.Inc(ref cell));
        Assert.Equal(new IntVec2(2, 3), cell);
    }

    /// <summary>
    /// The long 3 does not equal the int 3, and the array passes by its length of 3, as none of its
    /// elements matches.
    /// </summary>
    [Theory]
    [InlineData("Kind", 3, true)]
    [InlineData("!Kind", 3, false)]
    [InlineData("Kind", 3L, false)]
    [InlineData("Kind", new[] { 7, 7, 7 }, true)]
    public void AMemberIsShownByTheValueOfAnother(string name, object value, bool shown) =>
        Assert.Equal(shown, new DependonMemeberAttribute(name, 0, 3).Check(value));
}
