/*
 * Takes four totals at one moment: transforms without an audio source in the loaded scenes,
 * scheduler tasks, running routines, and delegates held by the listed objects. Nothing is kept
 * between calls, so growth shows only when a caller compares two results.
 */
using System.Reflection;

namespace Vexmoor.Driving;

/// <summary>Counts what a round of hall, match and hall could leave behind.</summary>
public static class HallCensus
{
    /// <summary>
    /// NonPublic is needed because a field-like event keeps its delegate in a private field.
    /// </summary>
    private const BindingFlags AnyInstanceField = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static (int Objects, int Tasks, int Routines, int Listeners) Take()
    {
        // The audio manager keeps its idle sources, however many it once needed.
        int objects = Scene.Loaded.SelectMany(scene => scene.Roots)
            .SelectMany(root => root.GetComponentsInChildren<Transform>(includeInactive: true))
            .Count(node => node.GetComponent<AudioSource>() == null);
        SelfPlayerInfo self = SelfPlayerInfo.Instance;
        // No entry may be null, since ListenersOf calls GetType on it.
        object[] sources =
        [
            self, self.MatchingInfo, self.playerProperty, self.PlayerInfo, BagDataMgr.Instance, TeamManager.Instance,
            NoticeManager.Instance, GameSettings.Instance, Localization.Instance, FriendsDataMgr.Instance, EmailDataMgr.Instance,
            ChatMgr.Instance, SeasonMgr.Instance, RankDataMgr.Instance, BattlePassportMgr.Instance, ActivitiesDataMgr.Instance,
            AppointmentAwardInfo.Instance, ShareMgr.Instance, PayManager.Instance, PvpStatusManager.Instance,
        ];
        return (objects, Scheduler.Instance.TaskCount, Routine.RunningCount, sources.Sum(ListenersOf));
    }

    /// <summary>
    /// Three handlers on one event count 3; a null delegate or a field of another type counts 0.
    /// </summary>
    private static int ListenersOf(object source) =>
        source.GetType().GetFields(AnyInstanceField).Sum(field => (field.GetValue(source) as Delegate)?.GetInvocationList().Length ?? 0);
}
