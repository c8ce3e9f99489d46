namespace Vexmoor.Server;

/// <summary>The highest state that a player has reported for each step of the tutorial.</summary>
[Stored("guide-steps")]
public sealed class GuideSteps
{
    public Dictionary<string, uint> States { get; set; } = [];
}

internal sealed class GuideReports
{
    private const int MostSteps = 256, LongestName = 64;

    // What exceeds the bounds is dropped and not refused, as the rest of the report still counts.
    [Handles(CSMsgID.REQ_GUID_REPORT)]
    private CSRspGuidReport Report(Player player, CSReqGuidReport request)
    {
        Dictionary<string, uint> states = player.Get<GuideSteps>().States;
        foreach (CSDTGuide step in request.Guides.Where(step => step.GuideName.Length is > 0 and <= LongestName))
        {
            if (states.TryGetValue(step.GuideName, out uint known) || states.Count < MostSteps)
            {
                states[step.GuideName] = Math.Max(known, step.Status);
            }
        }

        return new();
    }
}
