/*
 * Drives an InputField with keys, text and clicks, and compares its value, its label and the
 * events it raises with what a user should get. Each test shows its fields through Edit or
 * ShowTwo, acts with Hit, Do and Click, and then reads the result. The last one runs random edits
 * against a model of plain strings, in which Letter decides what counts as one character.
 */
using System.Text.RegularExpressions;

namespace Vexmoor.Engine.Tests;

public sealed class InputFieldTests : UITest
{
    private const int Edits = 1500;
    /// <summary>
    /// One character as a user sees it: a surrogate pair or a single char, together with the
    /// combining marks behind it. So 😀 and an e followed by U+0301 are two chars each but match
    /// once, and no edit may cut them in half.
    /// </summary>
    private const string Letter = @"(?:[\uD800-\uDBFF][\uDC00-\uDFFF]|.)\p{M}*";

    private readonly List<string> _raised = [];

    /// <summary>
    /// In the first row abc takes 3 of the 4 chars and 😀 needs 2, so it is refused whole. The d
    /// behind it would fit but stays out too, because the first character that does not fit ends
    /// the input.
    /// </summary>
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

        // Backspace takes the whole 😀 and the cut takes "two", which leaves "one ". Delete at the
        // start makes that "ne ", and the paste there gives "twone ".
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
        // Typing a raises "a", and the assignment in the listener raises "A". Assigning "A" once
        // more changes nothing and raises nothing, which ends the recursion; B then gives "AB"
        // alone.
        field.OnValueChanged.Add(text =>
        {
            _raised.Add(text);
            field.Value = text.ToUpperInvariant();
        });

        Do(InputEvent.Type("a"), InputEvent.Type("B"));

        Assert.Equal(["a", "A", "AB"], _raised);
    }

    [Fact]
    public void ARefusedCharacterLeavesTheCaretWhereItWas()
    {
        InputField field = Edit("""value="abcdef" """);
        // The listener takes the space out again, so the caret must go back with it. After Right
        // it stands at 1, and X must land there; a caret left at 2 would give "abXcdefY".
        field.OnValueChanged.Add(text => field.SetSilently(text.Replace(" ", "")));

        Hit(Key.Home);
        Hit(Key.Right);
        Do(InputEvent.Type(" "), InputEvent.Type("X"));
        Hit(Key.End);
        Do(InputEvent.Type(" "), InputEvent.Type("Y"));

        Assert.Equal("aXbcdefY", field.Value);
    }

    [Fact]
    public void ComposedTextShowsButCountsOnlyWhenItIsFinished()
    {
        ShowTwo();
        (InputField field, InputField other) = (Find<InputField>("A"), Find<InputField>("B"));

        // Text that is still being composed shows in the label only. Enter and Tab must neither
        // finish it nor take the keyboard away.
        Do(InputEvent.Compose("huang"));
        Hit(Key.Enter);
        Hit(Key.Tab);
        Assert.Equal(("", "huang", true), (field.Value, field.Label!.Value, field.HasKeyboard));

        Do(InputEvent.Type("荒"));
        Assert.Equal(("荒", "荒"), (field.Value, field.Label.Value));

        Do(InputEvent.Compose("ye"));
        Click(900, 500);
        Assert.Equal(("荒", "荒"), (field.Value, field.Label.Value));
        Do(InputEvent.Compose("ye"));
        Click(250, 125);
        Assert.Equal(("荒", ""), (field.Label.Value, other.Label!.Value));
        Do(InputEvent.Type("野"));
        Assert.Equal(("荒", "野"), (field.Value, other.Value));
    }

    [Fact]
    public void WhatIsTypedNeedsNoClickAndATouchCallsUpNoKeyboard()
    {
        ShowTwo();
        // Nothing has been clicked yet, and still the text goes to A. A also gets what is typed
        // after a click on empty ground and after Enter, until the click on B moves the typing
        // there.
        Do(InputEvent.Type("at once, "));
        Click(900, 500);
        Do(InputEvent.Type("after a click elsewhere "));
        Hit(Key.Enter);
        Do(InputEvent.Type("and after Enter"));
        Click(250, 125);
        Do(InputEvent.Type("b"));
        Assert.Equal(("at once, after a click elsewhere and after Enter", "b"), (Find<InputField>("A").Value, Find<InputField>("B").Value));

        Do(InputEvent.Press(At(900, 500), pointer: 3), InputEvent.Release(At(900, 500), pointer: 3));
        Assert.Null(Keyboard.Owner);
        Do(InputEvent.Press(At(250, 25), pointer: 3), InputEvent.Release(At(250, 25), pointer: 3));
        Assert.True(Find<InputField>("A").HasKeyboard);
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
        Assert.Null(Keyboard.Owner);
    }

    [Fact]
    public void EnterPressesTheMainButtonUnlessTheFieldHasAUseForItself()
    {
        InputField field = Edit("""value="a" """);
        Button button = SceneObject.CreateRect("Main", field.Transform.Parent!).AddComponent<Image>().SceneObject.AddComponent<Button>();
        button.IsDefault = true;
        button.OnClick.Add(() => _raised.Add("main button"));
        FrameLoop.Step(0.1);

        // Without a submit listener the field leaves Enter to the default button. Once it has one,
        // Enter reaches that listener and no longer the button.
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

    /// <summary>
    /// The second truth is three strings: what stands before the selection, in it and behind it. Every listener knows the same text.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(16)]
    public void AnyRowOfEditsLeavesWhatItLeavesOfAPlainString(int limit)
    {
        const KeyModifiers Control = KeyModifiers.Control, Shift = KeyModifiers.Shift;
        InputField field = Edit($"""characterLimit="{limit}" """);
        string heard = "", before = "", selected = "", after = "";
        field.OnValueChanged.Add(text => heard = text);
        var dice = new Random(limit);
        List<string> story = [];
        for (int edit = 0; edit < Edits; edit++)
        {
            string text = string.Concat(dice.GetItems(["a", "b", " ", "e\u0301", "😀", "荒"], dice.Next(1, 5)));
            KeyModifiers word = dice.Next(3) == 0 ? Control : default;
            string whole = before + selected + after;
            switch (dice.Next(12))
            {
                case 0 or 1 or 2:
                    Note($"type '{text}'");
                    Do(InputEvent.Type(text));
                    Replace(text);
                    break;
                case 3:
                    Note($"paste '{text}'");
                    Clipboard.Text = text;
                    Hit(Key.V, Control);
                    Replace(text);
                    break;
                case 4 or 5:
                    Note($"{word} backspace");
                    Hit(Key.Backspace, word);
                    // If there is a selection, nothing else goes. Otherwise the pattern ends at
                    // the caret: a word backspace turns "one two " into "one ", and a plain one
                    // removes a single match of Letter.
                    before = selected == "" ? Regex.Replace(before, (word == Control ? @"\S*\s*" : Letter) + "$", "") : before;
                    selected = "";
                    break;
                case 6:
                    Note($"{word} delete");
                    Hit(Key.Delete, word);
                    after = selected == "" ? Regex.Replace(after, "^" + (word == Control ? @"\S*\s*" : Letter), "") : after;
                    selected = "";
                    break;
                case 7:
                    Note("home");
                    Hit(Key.Home);
                    (before, selected, after) = ("", "", whole);
                    break;
                case 8:
                    int letters = dice.Next(4);
                    Note($"end, and select {letters} backwards");
                    Hit(Key.End);
                    Array.ForEach(new int[letters], _ => Hit(Key.Left, Shift));
                    // The leftmost match takes as many letters as the count allows: "ab😀" with 2
                    // splits into "a" and "b😀". A shorter text is selected whole, since Left can
                    // go no further than the start.
                    before = Regex.Replace(whole, $"(?:{Letter}){{0,{letters}}}$", "");
                    selected = whole[before.Length..];
                    after = "";
                    break;
                case 9:
                    Note("left");
                    Hit(Key.Left);
                    after = selected + after;
                    // With a selection, Left only drops it and puts the caret at its start;
                    // without one it passes over a letter. That is why selected is emptied last.
                    if (selected == "" && Regex.Match(before, Letter + "$") is { Success: true } last)
                    {
                        after = last.Value + after;
                        before = before[..last.Index];
                    }

                    selected = "";
                    break;
                case 10:
                    Note("cut");
                    // Emptied first, since a cut without a selection must leave it empty, and text
                    // from an earlier paste would spoil the comparison.
                    Clipboard.Text = "";
                    Hit(Key.X, Control);
                    Assert.True(Clipboard.Text == selected, $"{Story()}\nCut '{Clipboard.Text}' in place of '{selected}'");
                    selected = "";
                    break;
                case 11:
                    Note($"set '{text}' from code");
                    // Text set from code obeys the limit as well, so the model starts empty and
                    // lets Replace cut it. End puts the caret where the model has it.
                    field.Value = text;
                    Hit(Key.End);
                    (before, selected, after) = ("", "", "");
                    Replace(text);
                    break;
            }

            string expected = before + selected + after;
            Assert.True((field.Value, heard, field.Label!.Value) == (expected, expected, expected),
                $"{Story()}\nThe field holds '{field.Value}', shows '{field.Label.Value}', told '{heard}'. A string has '{expected}'.");
        }

        // Has to be called before the model changes, because it records the state in which the
        // edit began.
        void Note(string what) => story.Add($"{what} at '{before}[{selected}]{after}'");

        string Story() => $"Limit {limit}, edit {story.Count}: {string.Join("; ", story.TakeLast(3))}";

        // TakeWhile runs in step with the loop, so its condition sees before grow. With a limit of
        // 5, "abc" takes 😀 (3 + 2) and then refuses a b; a list made beforehand would measure each
        // letter against the old length.
        void Replace(string text)
        {
            selected = "";
            foreach (string letter in Regex.Matches(text, Letter).Select(match => match.Value)
                .TakeWhile(letter => limit == 0 || before.Length + letter.Length + after.Length <= limit))
            {
                before += letter;
            }
        }
    }

    private void ShowTwo() => Show("""
        <Use template="Widgets/Inputs/Field" name="A" rect="0 0 300 50"/>
        <Use template="Widgets/Inputs/Field" name="B" rect="0 100 300 50"/>
        """);

    /// <summary>
    /// The settings go into the markup as attributes. The click gives the field the keyboard and
    /// lands to the right of a short text, so the caret starts at its end.
    /// </summary>
    private InputField Edit(string settings)
    {
        Show($"""<Use template="Widgets/Inputs/Field" name="A" rect="0 0 300 50" {settings}/>""");
        Click(250, 25);
        return Find<InputField>("A");
    }
}
