namespace Vexmoor.Engine.Tests;

public sealed class InputFieldTests : UITest
{
    private readonly List<string> _raised = [];

    [Theory]
    [InlineData("""characterLimit="4" """, "abc😀d", "abc")]
    [InlineData("""content="Digits" """, "1a 2-3", "123")]
    [InlineData("", "a\tb\n<b>", "ab<b>")]
    [InlineData("""readOnly="true" """, "abc", "")]
    [InlineData("""interactable="false" """, "abc", "")]
    public void OnlyWhatIsAllowedGetsIn(string settings, string typed, string expected)
    {
        InputField field = Edit(settings);

        Do(InputEvent.Type(typed));

        Assert.Equal((expected, expected), (field.Value, field.Label!.Laid.Shaped.Characters.ToString()));
    }

    [Fact]
    public void KeysMoveSelectAndDeleteWholeCharacters()
    {
        InputField field = Edit("""value="one two😀" """);

        Hit(Key.Backspace);
        Hit(Key.Left, KeyModifiers.Shift | KeyModifiers.Control);
        Hit(Key.X, KeyModifiers.Control);
        Hit(Key.Home);
        Hit(Key.Delete);
        Hit(Key.V, KeyModifiers.Control);

        Assert.Equal("twone ", field.Value);
    }

    [Fact]
    public void AListenerMaySetTheTextAgain()
    {
        InputField field = Edit("");
        field.OnValueChanged.Add(text =>
        {
            _raised.Add(text);
            field.Value = text.ToUpperInvariant();
        });

        Do(InputEvent.Type("a"), InputEvent.Type("B"));

        Assert.Equal(["a", "A", "AB"], _raised);
    }

    [Fact]
    public void ComposedTextShowsButCountsOnlyWhenItIsFinished()
    {
        InputField field = Edit("");

        Do(InputEvent.Compose("huang"));
        Hit(Key.Enter);
        Assert.Equal(("", "huang", true), (field.Value, field.Label!.Value, field.IsEditing));

        Do(InputEvent.Type("荒"));
        Assert.Equal(("荒", "荒"), (field.Value, field.Label.Value));
    }

    [Fact]
    public void EditingEndsOnceByEnterByAClickElsewhereAndByHiding()
    {
        InputField field = Edit("""value="a" """);
        field.OnEndEdit.Add(_ => _raised.Add("end"));
        field.OnSubmit.Add(_ => _raised.Add("submit"));

        Hit(Key.Enter);
        Click(250, 25);
        Click(900, 500);
        Click(250, 25);
        field.SceneObject.SetActive(false);

        Assert.Equal(["end", "submit", "end", "end"], _raised);
        Assert.False(Input.IsTyping);
    }

    [Fact]
    public void EnterPressesTheMainButtonUnlessTheFieldHasAUseForItself()
    {
        InputField field = Edit("""value="a" """);
        var button = SceneObject.CreateRect("Main", field.Transform.Parent!).AddComponent<Image>().SceneObject.AddComponent<Button>();
        button.IsDefault = true;
        button.OnClick.Add(() => _raised.Add("main button"));
        FrameLoop.Step(0.1);

        Hit(Key.Enter);
        field.OnSubmit.Add(_ => _raised.Add("submit"));
        Click(250, 25);
        Hit(Key.Enter);

        Assert.Equal(["main button", "submit"], _raised);
    }

    [Fact]
    public void APasswordIsNeitherShownNorCopied()
    {
        InputField field = Edit("""content="Password" value="secret" """);
        Clipboard.Text = "before";

        Hit(Key.A, KeyModifiers.Control);
        Hit(Key.C, KeyModifiers.Control);

        Assert.Equal(("••••••", "before"), (field.Label!.Value, Clipboard.Text));
    }

    private InputField Edit(string settings)
    {
        Show($"""<Use template="Widgets/Inputs/Field" name="A" rect="0 0 300 50" {settings}/>""");
        Click(250, 25);
        return Find<InputField>("A");
    }
}
