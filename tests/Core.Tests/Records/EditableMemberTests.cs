/*
 * Checks which fields an editor is offered: those of the base class first, without the byte, the
 * short array, the two-dimensional array, the object and the field marked NonSerialized.
 */
namespace Vexmoor.Core.Tests;

public class EditableMemberTests
{
    [Fact]
    public void AnEditorListsTheStoredFieldsThatItCanDraw() =>
        Assert.Equal(
            ["Id", "Names", "Place"],
            SerializableMemberCache.GetTypeMembers(typeof(Derived)).Select(field => field.Name));

    public class Base
    {
        public uint Id;
        public byte Small;
    }

    public sealed class Derived : Base
    {
        public List<string> Names = [];
        public short[] Shorts = [];
        public int[,]? Grid;
        public object? Anything;
        [NonSerialized] public int Scratch;
        public Vector2d Place;
    }
}
