/*
 * Builds objects from small XML templates and checks what comes out, from copies and parameters to
 * rectangles and fault messages. Build files its text under the key Main and builds it with the
 * shared Sources, which looks up other templates and collects the faults. A template that the text
 * uses must therefore be added to Sources before Build is called. Faults are gathered as strings
 * instead of being thrown, so a test has to look at the list to learn of them.
 */
namespace Vexmoor.Engine.Tests;

/// <summary>
/// Gives the templates something to fill. An attribute such as count or onPress names a member with
/// its first letter in lower case.
/// </summary>
public sealed class Sample : Component
{
    public int Count;
    public Sample? Other;
    public TextAsset? Data;
    public List<SampleRow> Rows = [];
    public AnimationCurve? Curve;

    /// <summary>
    /// Ties the text to the names that the environment gives out through KnownNames, so the value
    /// helo is reported as an unknown word.
    /// </summary>
    [Names("word")]
    public string Word = "";

    /// <summary>
    /// A template cannot set this field, and a copy starts with it at zero: the 5 in the original
    /// does not reach its clone.
    /// </summary>
    [Runtime]
    public int Shown;

    public float Level { get; set; }

    public Signal OnPress { get; } = new();

    public void Add(int amount) => Count += amount;
}

/// <summary>
/// The two fields that may not be null are required: when the template leaves them out, they are
/// filled with the object that bears the field's name. Stamp may be null and stays so, even when an
/// object named Stamp is there.
/// </summary>
public sealed class Letter : Component
{
    public Sample Words = null!;
    public SceneObject Seal = null!;
    public SceneObject? Stamp;
}

public sealed class SampleRow
{
    public SceneObject? Target;
}

public sealed class TemplateTests : SceneTest
{
    private readonly Sources _sources = new();

    [Fact]
    public void ACopyPointsIntoItselfAndLeavesRunTimeStateBehind()
    {
        // The references to Inner stand before the node they name, so they can be resolved only
        // once that node exists.
        SceneObject original = Build("""
            <Sample other="#Inner">
              <rows><item target="#Inner"/></rows>
              <curve><key time="0" value="1"/><key time="1" value="3"/></curve>
              <Node name="Inner"><With.Sample/><Probe name="p" active="false"/></Node>
              <Sample name="Key" onPress="Add(2)"/>
            </Sample>
            """);
        original.GetComponent<Sample>()!.Shown = 5;
        original.Transform.Find("Key")!.GetComponent<Sample>()!.OnPress.Add(() => Calls.Add("code"));

        Sample copy = original.Clone().GetComponent<Sample>()!;
        Sample key = copy.Transform.Find("Key")!.GetComponent<Sample>()!;
        // Takes away what code has added, while the call written in the template stays: the Raise
        // that follows still runs Add(2) and lifts Count from 0 to 2.
        key.OnPress.RemoveAll();
        key.OnPress.Raise();

        Assert.Empty(_sources.Faults);
        // The curve runs from 1 at time 0 to 3 at time 1, so its middle is 2. The empty text from
        // TakeCalls shows that the listener added to the original did not run for the copy.
        Assert.Equal(("Main(Clone)", 0, 2, 2f, ""), (copy.Name, copy.Shown, key.Count, copy.Curve!.Evaluate(0.5f), TakeCalls()));
        Assert.Same(copy.Transform, copy.Other!.Transform.Parent);
        Assert.Same(copy.Other.SceneObject, copy.Rows[0].Target);
        Assert.NotSame(copy.Other.SceneObject, original.GetComponent<Sample>()!.Rows[0].Target);
    }

    [Fact]
    public void ARequiredFieldFindsTheObjectOfItsNameUnlessItIsGivenAnother()
    {
        Letter letter =
            Build("""<Letter seal="#Wax"><Node name="Seal"><Sample name="Words"/></Node><Node name="Wax"/><Node name="Stamp"/></Letter>""")
            .GetComponent<Letter>()!;
        Assert.Empty(_sources.Faults);
        Assert.Equal(("Words", "Wax", null), (letter.Words.Name, letter.Seal.Name, letter.Stamp));

        // The child is named Word and not Words, so one fault is due. Single can demand exactly
        // one because the first build left the list empty.
        Build("""<Letter><Sample name="Word"/><Node name="Seal"/></Letter>""");
        Assert.Contains("Letter needs a Sample named 'Words'", $"{Assert.Single(_sources.Faults)}");
    }

    [Fact]
    public void UsePutsATemplateInWithParametersOverridesAndChildren()
    {
        _sources.Add("Box", """<Rect size="40 20"><params count="1"/><Sample name="Body" count="{count}" level="1"/></Rect>""");
        SceneObject root = Build("""
            <Rect size="200 100">
              <Use template="Box" name="B" count="7" right="10" Body.level="2" into="Body"><Node name="Kid"/></Use>
            </Rect>
            """);

        Sample body = root.GetComponentInChildren<Sample>()!;
        Assert.Empty(_sources.Faults);
        // Count is the given 7 instead of the default 1, and Body.level wins over the level in the
        // template. The parent is 200 wide around zero, so its right edge is at 100; taking off
        // the distance of 10 and half the width of 40 puts the centre at 70.
        Assert.Equal((7, 2f, new Vector3(70, 0, 0), new Vector2(40, 20)),
            (body.Count, body.Level, body.Transform.Position, body.RectTransform.Size));
        // The child given to Use lands below the object that into names, not directly below the
        // root of the template.
        Assert.NotNull(root.Transform.Find("B/Body/Kid"));
    }

    /// <summary>
    /// The expected numbers are in the space of the grown parent, which runs from -200 to 200 and
    /// from -100 to 100 with y upwards. For rect='10 20 30 40' the left side is -200 + 10 = -190
    /// and the lower side 100 - 20 - 40 = 40. With left 10 and right 30 the width follows the
    /// parent: 400 - 40 = 360.
    /// </summary>
    [Theory]
    [InlineData("", -200, -100, 400, 200)]
    [InlineData("rect='10 20 30 40'", -190, 40, 30, 40)]
    [InlineData("left='10' right='30' bottom='5' height='20'", -190, -95, 360, 20)]
    [InlineData("right='10' width='30' height='20' y='5' pivot='0 0'", 160, 5, 30, 20)]
    [InlineData("left='0' right='0' anchorMin='0.5 0'", 0, -100, 200, 200)]
    public void RectanglesFollowAParentThatGrows(string attributes, float x, float y, float width, float height)
    {
        RectTransform root = Build($"<Rect size='200 100'><Rect {attributes}/></Rect>").RectTransform;
        root.Size = new Vector2(400, 200);
        var child = (RectTransform)root.GetChild(0);
        // LocalPosition is where the pivot lies, so adding Rect.Min gives the lower left corner
        // whatever the pivot is.
        Assert.Equal(new Rect(x, y, width, height), new Rect(child.LocalPosition.XY + child.Rect.Min, child.Size));
    }

    [Theory]
    [InlineData("<Sampel/>", "Unknown component 'Sampel'. Did you mean 'Sample'?")]
    [InlineData("<Sample cont='1'/>", "Unknown field 'cont'. Did you mean 'count'?")]
    [InlineData("<Sample shown='1'/>", "Unknown field 'shown'.")]
    [InlineData("<Sample count='many'/>", "'many' is no whole number.")]
    [InlineData("<Sample other='#Frist'/>", "Unknown object 'Frist'. Did you mean 'First'?")]
    [InlineData("<Sample other='#First'/>", "'First' has no Sample.")]
    [InlineData("<Sample onPress='Ad(1)'/>", "Unknown method 'Ad'. Did you mean 'Add'?")]
    [InlineData("<Sample onPress='Add()'/>", "'Add' does not take 0 values.")]
    [InlineData("<Sample word='helo'/>", "Unknown word 'helo'. Did you mean 'hello'?")]
    [InlineData("<Sample data='nothing'/>", "Unknown textasset 'nothing'.")]
    [InlineData("<Use template='Main'/>", "The template 'Main' would contain itself.")]
    [InlineData("<Sample>hello</Sample>", "<Sample> cannot hold a text.")]
    [InlineData("<Use template='Box' amuont='2'/>", "Unknown field 'amuont'. Did you mean 'amount'?")]
    [InlineData("<Use template='Box' amount='many'/>", "'many' is no whole number. It comes from 'amount', given to Box.")]
    [InlineData("<Use template='Crate' load='many'/>", "'many' is no whole number. It comes from 'load'")]
    [InlineData("<params icon=''/><Node when='{icno}'/>", "Unknown parameter 'icno'. Did you mean 'icon'?")]
    public void AFaultIsReportedWithItsLineAndTheRestIsBuilt(string element, string message)
    {
        _sources.Add("Box", "<Sample count='{amount}'><params amount='1'/></Sample>");
        _sources.Add("Crate", "<Use template='Box' amount='{load}'><params load='1'/></Use>");
        SceneObject root = Build($"<Node>\n<Node name='First'/>\n{element}\n<Sample name='Last' count='3'/></Node>");
        Assert.StartsWith($"Main(3): {message}", Assert.Single(_sources.Faults));
        Assert.Equal(3, root.Transform.Find("Last")!.GetComponent<Sample>()!.Count);
    }

    [Fact]
    public void AValueWithAnEqualsSignStillCountsAsGiven()
    {
        // The default holds an equals sign inside a text tag. The condition must take the whole as
        // a given text, not stumble over that sign, for Label to be built.
        SceneObject root = Build("<Node><params label='&lt;color=wisp>a'/><Node name='Label' when='{label}'/></Node>");
        Assert.NotNull(root.Transform.Find("Label"));
    }

    [Fact]
    public void OutsideRectanglesSizeIsTheComponentsOwn()
    {
        // On a Rect this attribute sizes the rectangle. Without one it reaches the Size of the
        // collider, which takes three numbers.
        SceneObject root = Build("<BoxCollider size='1 0 2'/>");
        Assert.Empty(_sources.Faults);
        Assert.Equal((new Vector3(1, 0, 2), false), (root.GetComponent<BoxCollider>()!.Size, root.Transform is RectTransform));
    }

    private SceneObject Build(string xml) => _sources.Add("Main", xml).Build(_sources);

    private sealed class Sources : TemplateEnvironment
    {
        private readonly Dictionary<string, Template> _templates = [];

        public List<string> Faults { get; } = [];

        /// <summary>
        /// A key used again replaces its template, which lets one test build Main twice. The entry
        /// is in place before Build runs, so a Main that uses itself is found and can be reported.
        /// </summary>
        public Template Add(string key, string xml) => _templates[key] = new Template(MarkupXml.Parse(xml)) { Name = key };

        public override void Report(string template, int line, string message) => Faults.Add($"{template}({line}): {message}");

        /// <summary>
        /// The type is ignored because templates are the only assets held here. An unknown name
        /// gives null, which becomes a fault such as the one for the text asset 'nothing'.
        /// </summary>
        public override Asset? FindAsset(string name, Type type) => _templates.GetValueOrDefault(name);

        public override IReadOnlySet<string>? KnownNames(string kind) => new HashSet<string> { "hello", "goodbye" };
    }
}
