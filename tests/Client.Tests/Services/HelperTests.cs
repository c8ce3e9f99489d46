/*
 * Checks that the null helpers treat a destroyed scene object as missing while reference
 * comparison still recognizes it, and that digests follow the algorithm's name.
 */
namespace Vexmoor.Client.Tests;

public sealed class HelperTests : ClientTest
{
    [Fact]
    public void ADestroyedObjectIsMissingButKeepsItsIdentity()
    {
        var thing = new SceneObject("Thing");
        Assert.True(Utility.IsNotNull(thing) && Utility.IsNotNull("text") && Utility.IsNull(null));

        thing.DestroyNow();

        Assert.True(Utility.IsNull(thing));
        Assert.True(Utility.RefEquals(thing, thing));
        // A destroyed object counts as null above, yet it must not compare equal to a real null.
        Assert.False(Utility.RefEquals(thing, null));
    }

    [Theory]
    [InlineData("MD5", "900150983cd24fb0d6963f7d28e17f72")]
    [InlineData("SHA1", "a9993e364706816aba3e25717850c26c9cd0d89d")]
    public void ATextIsDigestedByTheNamedAlgorithm(string algorithm, string digest) =>
        Assert.Equal(digest, ABTool.HashAlgorithmByString("abc", algorithm));
}
