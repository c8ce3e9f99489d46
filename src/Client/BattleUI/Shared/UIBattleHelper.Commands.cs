using System.Collections;

namespace Vexmoor.Client;

/// <summary>What the screens of a match share.</summary>
public static partial class UIBattleHelper
{
    public const float CommandTimeoutSeconds = 6;

    private static readonly Dictionary<SEQTYPE, int> PendingCounts = [];

    /// <summary>
    /// Sends a command and tells its result exactly once, unless the match is left first. The result can come inside this call: when
    /// no match runs, or when the command is not repeatable and too many of its kind are waiting.
    /// </summary>
    public static void SendCommand(IFrameCommand command, Action<CommandExecResult>? onResult, bool repeatable)
    {
        int cap = BattleConfig.Instance.SameCommandMaxRepeatCount;
        if (!BattleWorld.HasInstance || (!repeatable && cap != -1 && PendingCounts.GetValueOrDefault(command.SeqType) >= cap))
        {
            Guarded.Call(onResult, CommandExecResult.Fail);
        }
        else
        {
            BattleWorld.Instance.StartRoutine(SendAndWait(command, onResult, repeatable));
        }
    }

    public static void ShowErrorPopTips(string key, string sound = "")
    {
        AudioManager.Instance.PlaySound(sound.Length == 0 ? "Sound/UI:systemhintnegative" : sound, AudioGroupType.Effect);
        UIPopupTips.ShowLocalized(key, 0.5f);
    }

    internal static void ForgetCommands() => PendingCounts.Clear();

    private static IEnumerator SendAndWait(IFrameCommand command, Action<CommandExecResult>? onResult, bool repeatable)
    {
        CommandExecResult? result = null;
        double deadline = Time.Now + CommandTimeoutSeconds;
        Count(1);
        FrameCommandHelper.Send(command, (_, answer) => result = answer);
        while (result == null && Time.Now <= deadline)
        {
            yield return null;
        }

        Count(-1);
        if (result == CommandExecResult.ResInValid)
        {
            ShowErrorPopTips("Battle_Error_02");
        }

        Guarded.Call(onResult, result ?? CommandExecResult.Timeout);

        void Count(int change)
        {
            if (!repeatable)
            {
                PendingCounts[command.SeqType] = Math.Max(0, PendingCounts.GetValueOrDefault(command.SeqType) + change);
            }
        }
    }
}
