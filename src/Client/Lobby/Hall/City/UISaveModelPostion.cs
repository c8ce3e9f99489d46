namespace Vexmoor.Client;

/// <summary>Notes how the avatar is turned when its screen goes, so that the hall can turn it so again.</summary>
public sealed class UISaveModelPostion : Component
{
    // This also runs while the game ends, when nothing may be made any more.
    protected override void OnDisable()
    {
        if (CityMain.Instance != null && RecordMgr.HasInstance)
        {
            CityMain.BackModel?.SaveRotateY();
        }
    }
}
