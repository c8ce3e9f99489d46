/*
 * Runs build steps over sources in a temporary folder and checks when the output is written,
 * rewritten, deleted or kept. Each test builds, changes one thing and builds again, so what counts
 * is the state that the previous run left on disk. A failing run returns false and puts its
 * message into Report, which gathers the output of all runs in one test.
 */
using System.Text;

namespace Vexmoor.ContentBuilder.Tests;

public sealed class PipelineTests : SourceFolderTest
{
    private string Bundle => Path.Combine(Output, "Resources/templates.bundle");

    [Fact]
    public void AnUnchangedBuildWritesNothingAndARemovedSourceLeavesNothing()
    {
        Write("templates/A.xml", "<Node/>");
        Assert.True(Build());
        DateTime written = File.GetLastWriteTimeUtc(Bundle);
        Assert.True(Build());
        Assert.Equal(written, File.GetLastWriteTimeUtc(Bundle));

        File.Delete(Path.Combine(Sources, "templates/A.xml"));
        Assert.True(Build());
        Assert.False(File.Exists(Bundle));
    }

    [Fact]
    public void ABuiltBundleThatCannotBeReadIsBuiltAgain()
    {
        Write("templates/A.xml", "<Node/>");
        Assert.True(Build());
        byte[] whole = File.ReadAllBytes(Bundle);
        // One byte less spoils the bundle while its sources stay the same, so only a look at the
        // output itself can cause the rebuild.
        File.WriteAllBytes(Bundle, whole[..^1]);
        Assert.True(Build());
        Assert.Equal(whole, File.ReadAllBytes(Bundle));
    }

    [Fact]
    public void AStepRunsAgainWhenAnotherHasMadeItsInputAnew()
    {
        Write("texts/en/bag.txt", "Bag_Title=Bag");
        Write("battle/board.yaml", "entity cell: {id: 1, ComMetas: [ComTransform, ComGrid]}");
        foreach (string name in new[] { "Hare", "Fox" })
        {
            // The second round changes only the battle source. The text step must notice that the
            // battle step has made new texts, or the English file would still say Hare.
            Write("battle/a.yaml", $"buff a: {{texts: {{Name: {{en: {name}, zh: {name}}}}}}}");
            Assert.True(Run(new BattleStep(), new TextStep()), Report);
        }

        byte[] texts = File.ReadAllBytes(Path.Combine(Output, $"{Localization.ResPath}/English{ResUtility.DataSuffix}"));
        Assert.Contains("=Fox\n", Encoding.UTF8.GetString(Scramble.Running(texts)));
    }

    [Theory]
    [InlineData("<Node>\n<Animator controller='Dor'/></Node>", "A.xml(2): error: Unknown animatorcontroller 'Dor'. Did you mean 'Door'?")]
    [InlineData("<Animator controller='Door'><Node name='Leef'/></Animator>", "Unknown object 'Leaf'. Did you mean 'Leef'?")]
    [InlineData("<Node>\n\n</Nod>", "A.xml(3): error:")]
    public void AFaultFailsEveryBuildUntilItIsMendedAndKeepsTheLastGoodOutput(string xml, string expected)
    {
        // The track needs an object named Leaf, so a template that uses this controller with only
        // a Leef fails.
        Write("controllers/Door.xml", "<Controller><State name='Shut'><Track target='#Leaf.x' value='1'/></State></Controller>");
        Write("templates/A.xml", "<Node/>");
        Assert.True(Build());
        byte[] good = File.ReadAllBytes(Bundle);

        Write("templates/A.xml", xml);
        // The second build runs only if the first returns false, and it must fail too although no
        // source has changed in between.
        Assert.False(Build() || Build());
        Assert.Contains(expected, Report);
        Assert.Equal(good, File.ReadAllBytes(Bundle));
    }

    private bool Build() => Run(new TemplateStep(), new ControllerStep());
}
