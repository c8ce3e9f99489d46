/*
 * Tests how UILink finds objects by name, how hidden rows and their clones are initialised, how
 * UIGameObjectPool hands objects back and how colours are read. CountingLink counts its Initialize
 * calls, so a row that is set up twice shows.
 */
namespace Vexmoor.Client.Tests;

public sealed class CountingLink : UILink
{
    public int Initializations { get; private set; }

    protected override void Initialize() => Initializations++;
}

public sealed class UILinkTests : WindowTest
{
    [Fact]
    public void TheNearestObjectOfANameAnswersUnlessTheListSaysOtherwise()
    {
        UILink link = Show("""
            <links><item name="Pick" gamobject="#Deep"/><item name="Pick" gamobject="#Gone"/><item gamobject="#Deep/Other"/></links>
            <Rect name="Deep"><Image name="Label"/><Image name="Other"/></Rect><Text name="Label"/><Rect name="Other"/><Rect name="Gone"/>
            """);

        Assert.NotNull(link.Get<Text>("Label"));
        // The nearer Other is a bare Rect without a Graphic, so the unnamed list item has to
        // answer to the last part of its path, the Image in Deep.
        Assert.NotNull(link.Get("Other", "Graphic"));
        Assert.Equal("Gone", link.Get("Pick")!.Name);
        link.Get("Gone")!.DestroyNow();
        // Of two items with one name the later wins, and once its object is destroyed the earlier
        // does not step in. Case matters too.
        Assert.Null(link.Get("Pick") ?? link.Get("label"));
    }

    [Fact]
    public void HiddenRowsAndTheirCopiesAreInitialisedOnce()
    {
        UILink page = Show("""<CountingLink name="Row" active="false" x="30" scale="2"><Text name="Label"/></CountingLink>""");
        CountingLink row = page.GetComponent<CountingLink>("Row")!;
        // Cloned while the row is still inactive and offset, yet the copy comes out active,
        // initialised, and at zero position and unit scale.
        var copy = (CountingLink)row.Clone();
        row.SceneObject.SetActive(true);

        Assert.Equal((1, 1, "Row", true), (row.Initializations, copy.Initializations, copy.Name, copy.IsActiveAndEnabled));
        Assert.Equal((page.Transform, Vector3.Zero, Vector3.One),
            (copy.Transform.Parent, copy.Transform.LocalPosition, copy.Transform.LocalScale));
        Assert.Same(copy.Transform, copy.Get("Label")!.Transform.Parent);
    }

    [Fact]
    public void ThePoolHandsOutEachLivingObjectOnceTheOldestFirst()
    {
        UIGameObjectPool pool = new SceneObject("Pool").AddComponent<UIGameObjectPool>();
        SceneObject first = new("First"), gone = new("Gone"), last = new("Last");
        // First is parked twice but handed out once, and the destroyed object is skipped, so the
        // third Alloc(7) finds nothing.
        Array.ForEach([first, first, gone, last], parked => pool.Recycle(7, parked));
        gone.DestroyNow();

        Assert.Equal([null, first, last, null], [pool.Alloc(8), pool.Alloc(7), pool.Alloc(7), pool.Alloc(7)]);
        Assert.Equal((true, pool.Transform), (first.ActiveSelf, first.Transform.Parent));
    }

    [Theory]
    [InlineData("FF8000", 0xFF8000FF)]
    [InlineData("00800080", 0x00800080)]
    public void ColoursAreReadWithAndWithoutAlpha(string text, uint rgba) =>
        Assert.Equal(Color.FromRgba(rgba), UIUtility.StringToColor(text));
}
