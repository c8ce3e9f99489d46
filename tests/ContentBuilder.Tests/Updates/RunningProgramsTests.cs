/*
 * Tests the check for running programs with the test process itself, whose folder is certainly in
 * use.
 */
namespace Vexmoor.ContentBuilder.Tests;

public sealed class RunningProgramsTests
{
    [Fact]
    public void OnlyAFolderFromWhichAProgramRunsIsInUse()
    {
        string own = Path.GetDirectoryName(Environment.ProcessPath)!;
        Assert.Contains(own, Assert.Throws<UpdateException>(() => RunningPrograms.RequireNoneIn(own)).Message);
        // The shortened path is a prefix of the real one but another folder, so comparing plain
        // prefixes would throw here.
        RunningPrograms.RequireNoneIn(own[..^1]);
    }
}
