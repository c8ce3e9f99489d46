namespace Vexmoor.Client;

/// <summary>On a screen that shows a season: while a change of season waits, any press leads back, so that the hall can show it.</summary>
public sealed class SeasonChangeWatch : Component, IUpdate
{
    public void Update()
    {
        if (Input.AnyHeld && SeasonMgr.Instance.CloneRankSeason != null)
        {
            HallState.GoBack();
        }
    }
}
