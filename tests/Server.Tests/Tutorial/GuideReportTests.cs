/*
 * Reports tutorial steps as a player and reads the stored GuideSteps back, to check how repeated,
 * overlong and numerous reports are kept.
 */
namespace Vexmoor.Server.Tests;

public sealed class GuideReportTests : ServerTest
{
    [Fact]
    public void EachStepKeepsItsHighestStateAndTheRecordStaysSmall()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        void Report(params (string Name, uint State)[] steps) =>
            ann.Do(new CSReqGuidReport { Guides = { steps.Select(step => new CSDTGuide { GuideName = step.Name, Status = step.State }) } });

        // The 65-character name is dropped while its neighbours are stored.
        Report(("Buy", 2), ("Place", 1), (new string('x', 65), 2));
        Report(("Buy", 1), ("Place", 2));
        Assert.Equal(new() { ["Buy"] = 2, ["Place"] = 2 }, Server.Read(ann.Id, player => player.Get<GuideSteps>().States));

        // Buy and Place already fill two of the 256 places, so not all 300 fit.
        Report([.. Enumerable.Range(0, 300).Select(round => ($"Round{round}", 2u))]);
        Assert.Equal(256, Server.Read(ann.Id, player => player.Get<GuideSteps>().States.Count));
    }
}
