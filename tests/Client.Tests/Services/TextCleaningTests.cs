/*
 * Checks how texts are cleaned and shortened: bad words, keywords, links and labels that are too
 * narrow. The word list is static state of Util, so the constructor sets it for each case and
 * Dispose takes it away again.
 */
namespace Vexmoor.Client.Tests;

public sealed class TextCleaningTests : ClientTest
{
    public TextCleaningTests() => Util.BadWords = new WordList("ab\r\nabc\n\naxx");

    public override void Dispose()
    {
        Util.BadWords = null;
        base.Dispose();
    }

    /// <summary>
    /// Masking matches across spaces and then drops them, so "x a b c" becomes "x***", while
    /// cutting leaves that text alone. In "abcd" the longer "abc" wins over "ab".
    /// </summary>
    [Theory]
    [InlineData("x a b c", "x***", "x a b c")]
    [InlineData("abcd", "***d", "d")]
    [InlineData("ab.axx", "**.***", ".")]
    [InlineData("A B", "A B", "A B")]
    [InlineData("a\u00ADb", "a\u00ADb", "a\u00ADb")]
    public void TheLongestBadWordIsMaskedOrCut(string text, string masked, string cut) =>
        Assert.Equal((masked, cut, masked != text), (Util.ReplaceBadWord(text, '*'), Util.RemoveBadWord(text), Util.IsBadWord(text)));

    /// <summary>
    /// Separators inside a match are masked too, but a digit breaks it. Of an eight-letter keyword,
    /// six letters in a row are enough and five are not.
    /// </summary>
    [Theory]
    [InlineData("a-b c.", "abc", "*****.")]
    [InlineData("a1bc", "abc", "a1bc")]
    [InlineData("xabcdef", "abcdefgh", "x******")]
    [InlineData("xabcde", "abcdefgh", "xabcde")]
    public void AKeywordIsMaskedAcrossSeparators(string text, string keyword, string expected) =>
        Assert.Equal(expected, Util.ReplaceKeyword(text, keyword));

    [Theory]
    [InlineData("A<a href=\"u1\">one</a>B<a href=\"u2\"/>C", "ABC", "u1|one u2|u2")]
    [InlineData("A<a href=\"u1\">open", "A<a href=\"u1\">open", "")]
    public void LinksAreTakenOutInTheirOrder(string text, string rest, string links) =>
        Assert.Equal((rest, links), (Utility.GetUrl(text, out List<string> found), string.Join(' ', found)));

    [Fact]
    public void ALongTextIsCutToItsWidgetsWidth()
    {
        Text label = SceneObject.CreateRect("Label").AddComponent<Text>();
        label.RectTransform.Size = new Vector2(100, 30);
        string cut = Utility.GetShortString("The fair has moved on", label);
        Assert.Equal("fair", Utility.GetShortString("fair", label));
        Assert.EndsWith("…", cut);
        Assert.InRange(Utility.GetTextLength(cut, label), 80f, 100.5f);
    }
}
