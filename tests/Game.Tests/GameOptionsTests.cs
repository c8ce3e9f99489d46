/*
 * Parses command lines and checks both the options that come out and the explanation that comes
 * with a refusal.
 */
namespace Vexmoor.Game.Tests;

public sealed class GameOptionsTests
{
    private const string Friend = "192.168.0.7:3060/abcdefghijkmnpqr";

    [Fact]
    public void OptionsAreRead()
    {
        Assert.Equal(new GameOptions(Share: true, Port: 4060), GameOptions.Parse(["--port", "4060", "--share"], out _));
        Assert.Equal(Friend, $"{GameOptions.Parse(["--join", Friend], out _)?.Join}");
    }

    [Theory]
    [InlineData("--join", "--join takes")]
    [InlineData("--join 192.168.0.7", "--join takes")]
    [InlineData("--port 70000", "--port takes")]
    [InlineData("--fast", "no option --fast")]
    [InlineData($"--share --join {Friend}", "starts no server")]
    public void WrongOptionsAreExplained(string words, string explanation)
    {
        // Each case is a whole command line, split at its spaces; a refusal is null together with
        // a text.
        Assert.Null(GameOptions.Parse(words.Split(' '), out string fault));
        Assert.Contains(explanation, fault);
        // The dot does not cross lines, so a later line must hold Chinese: the fault is explained
        // in both languages.
        Assert.Matches("\n.*[一-龥]", fault);
    }
}
