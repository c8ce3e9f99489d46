namespace Vexmoor.ContentBuilder.Tests;

public sealed class PackingTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string _content = Assets.ContentFolder;
    private readonly StringWriter _report = new();

    public PackingTests()
    {
        Write("texts/en.txt", "Hall_Wins=Wins: {0}");
        Write("texts/zh.txt", "Hall_Wins=胜场：{0}");
        Write("templates/Things/Chair.xml", "<Node/>");
    }

    public void Dispose()
    {
        Assets.ContentFolder = _content;
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData("texts/zh.txt", "", "en.txt(1): error: The key 'Hall_Wins' is missing in texts/zh.txt")]
    [InlineData("texts/zh.txt", "Hall_Wins=胜场", "zh.txt(1): error: 'Hall_Wins' must have the placeholders")]
    [InlineData("texts/en.txt", "Hall_Wins={0}\nHall_Wins={0}!", "en.txt(2): error: The key 'Hall_Wins' is already")]
    [InlineData("texts/en.txt", "Hall_Wins={0} ", "would lose the space")]
    [InlineData("names/a.txt", "\nSeat = Things/Chiar", "a.txt(2): error: Unknown asset 'Things/Chiar'. Did you mean 'Things/Chair'?")]
    [InlineData("names/a.txt", "Seat = Things/Chair\nseat = Things/Chair", "a.txt(2): error: The key 'seat' is already")]
    [InlineData("names/a.txt", "Seat = Things/Chair legs=\"3\"", "a.txt(1): error:")]
    public void AFaultIsNamedWithItsFileAndLine(string file, string text, string expected)
    {
        Assert.True(Build());
        Write(file, text);
        Assert.False(Build());
        Assert.Contains(expected, _report.ToString());
    }

    [Fact]
    public void AKeyThatCodeAsksForAndNoTextHasIsFound() =>
        Assert.Equal(["Hall_Wnis"], CodeKeysStep.MissingKeys([typeof(Asker)], ["Hall_Wins", "Mode_1"]).Select(missing => missing.Key));

    private void Write(string path, string text) => SafeFile.Write(Path.Combine(_folder, path), System.Text.Encoding.UTF8.GetBytes(text));

    private bool Build() =>
        new Pipeline(_folder, Path.Combine(_folder, "out"), _report).Run([new TextStep(), new TemplateStep(), new BundleStep()]);

    private static class Asker
    {
        public static string Ask(int mode) => Localization.GetText("Hall_Wnis", 3) + Localization.GetText("Mode_" + mode);

        public static string Node() => "m_buff";
    }
}
