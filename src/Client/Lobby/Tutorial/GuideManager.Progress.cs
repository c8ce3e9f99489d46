namespace Vexmoor.Client;

// What this device remembers of each account's way through the tutorial.
public sealed partial class GuideManager
{
    private const string ProgressName = "GuideProgressState", NoviceName = "IsNovicePlayer";
    private const string CompletionToken = "tutdon";

    public enum GuideProgressState
    {
        None,

        /// <summary>The account has just got its name, and is to be asked.</summary>
        First,
        Guiding,
        Over,
    }

    public static string GetGuideKey(string funcKey) =>
        SelfPlayerInfo.HasInstance && SelfPlayerInfo.Instance.UserId is { Length: > 0 } id ? $"{AccountProfile.KeyOf(id)}_{funcKey}" : funcKey;

    public static GuideProgressState GetGuideProgress() => (GuideProgressState)Read(ProgressName);

    public static void SetGuideProgress(GuideProgressState state)
    {
        if (state == GuideProgressState.First)
        {
            Preferences.SetInt(GetGuideKey(NoviceName), 1);
        }

        if (state == GuideProgressState.Over && GetGuideProgress() != state && CheckIsNovice())
        {
            PlatformBridge.Instance.TrackEvent(CompletionToken);
            SendGuideNodeRecord(GuideRecords.Complete, GuideMgr.GuideState.Over);
        }

        Preferences.SetInt(GetGuideKey(ProgressName), (int)state);
        Preferences.Save();
    }

    public static bool CheckIsNovice() => Read(NoviceName) == 1;

    public static void ClearNoviceTag() => Preferences.SetInt(GetGuideKey(NoviceName), 0);

    /// <summary>Only a novice's steps are recorded.</summary>
    public static void SendGuideNodeRecord(string key, GuideMgr.GuideState state)
    {
        if (CheckIsNovice())
        {
            GuideMgr.Instance.SendGuideRecord(key, state);
        }
    }

    // Earlier versions kept it by the id alone.
    private static int Read(string name) => Preferences.GetInt(GetGuideKey(name), Preferences.GetInt($"{AccountProfile.Accout}_{name}"));
}
