/*
 * Checks how ObjectMemberReflector resolves a member path on Sample, both as formatted text and as
 * the raw value with its display attribute.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class MemberPathTests
{
    [Theory]
    [InlineData("%1026%Share", "15%")]
    [InlineData("%1028%Share", "150‰")]
    [InlineData("%2%Share", "15.0000005960464%")]
    [InlineData("%1024%Turn", "90")]
    [InlineData("%1088%Times[0]", "2")]
    [InlineData("%4288%Times", "2.5")]
    [InlineData("%4161%Times[9]", "2.00")]
    [InlineData("Times[-1]", "2")]
    [InlineData("Plain.Name", "")]
    [InlineData("{NoSuchClass:1}Share", "{0}")]
    public void APathGivesTheValueAsADescriptionShowsIt(string path, string expected) =>
        Assert.Equal(expected, ObjectMemberReflector.Format("{0}", new Sample(), [path]));

    [Theory]
    [InlineData("Share", 0, 150_000L, typeof(FixedNumberAttribute))]
    [InlineData("Turn.Left.Out", 2, 1_570_796L, typeof(FixedRadAttribute))]
    [InlineData("Plain", 0, 7u, null)]
    [InlineData("Nowhere", 0, null, null)]
    public void AStoredValueComesWithItsDisplayAttribute(string path, int ignoreDepth, object? expected, Type? attribute)
    {
        ObjectMemberReflector.GetMemberValues(new Sample(), path, ignoreDepth, out object value, out PropertyAttribute display);

        Assert.Equal((expected, attribute), (value, display?.GetType()));
    }

    public sealed class Sample
    {
        /// <summary>
        /// Stored in millionths: 150,000 is 0.15, or 15%.
        /// </summary>
        [FixedNumber]
        public long Share = 150_000;

        /// <summary>
        /// Millionths of a radian: 1,570,796 is a quarter turn, shown as 90.
        /// </summary>
        [FixedRad]
        public long Turn = 1_570_796;

        public int[] Times = [2500, -2000];
        public uint Plain = 7;
    }
}
