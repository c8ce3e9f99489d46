/*
 * Ensures that the build version changes with every record that the simulation reads.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class MatchBuildTests
{
    [Fact]
    public void EveryRecordThatTheSimulationReadsCounts()
    {
        // Reflection finds the classes that derive directly from ResMetaSingleton.
        string[] read = [.. typeof(BattleMetas).Assembly.GetTypes()
            .Where(type => type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(ResMetaSingleton<>))
            .Select(type => ResourceConfigAttribute.GetResouceKey(type)!)];
        Assert.Equal(read.Order(), MatchBuild.Records.Order());

        // Each version differs from "none" by one record's content, so a record that did not count
        // would repeat a version.
        string[] versions = [.. read.Append("none").Select(changed => MatchBuild.VersionOf("1.0", path => path == changed ? [1] : []))];
        Assert.Distinct(versions);
        Assert.All(versions, version => Assert.Matches("^1.0-[0-9a-f]{8}$", version));
    }
}
