namespace Vexmoor.Client;

/// <summary>What the screens of a match share.</summary>
public static partial class UIBattleHelper
{
    private static readonly Dictionary<SEQTYPE, int> PendingCounts = [];

    /// <summary>
    /// Sends a command and tells its result exactly once, unless the match is left first. The result can come inside this call: when
    /// no match runs, or when the command is not repeatable and too many of its kind are waiting. What <see cref="IsTold"/> names is told
    /// to the player here.
    /// </summary>
    public static void SendCommand(IFrameCommand command, Action<CommandExecResult>? onResult, bool repeatable)
    {
        int cap = BattleConfig.Instance.SameCommandMaxRepeatCount;
        int pending = PendingCounts.GetValueOrDefault(command.SeqType);
        if (!repeatable && cap != -1 && pending >= cap)
        {
            UIPopupTips.ShowLocalized("Battle_Error_Refused");
            Guarded.Call(onResult, CommandExecResult.Fail);
            return;
        }

        if (!repeatable)
        {
            PendingCounts[command.SeqType] = pending + 1;
        }

        FrameCommandHelper.Send(command, (_, result) =>
        {
            if (!repeatable)
            {
                PendingCounts[command.SeqType] = Math.Max(0, PendingCounts.GetValueOrDefault(command.SeqType) - 1);
            }

            if (result == CommandExecResult.ResInValid)
            {
                ShowErrorPopTips("Battle_Error_02");
            }
            else if (IsTold(result))
            {
                // Long enough to be read: whoever asks again after a missing answer may pay twice.
                string key = result == CommandExecResult.Timeout ? "Battle_Error_NoAnswer" : "Battle_Error_Refused";
                UIPopupTips.ShowLocalized(key, negativeFeedbackAudio: true);
            }

            onResult?.Invoke(result);
        });
    }

    /// <summary>The player has been told of this result, whatever the command was.</summary>
    public static bool IsTold(CommandExecResult result) =>
        result is CommandExecResult.ResInValid or CommandExecResult.Timeout or CommandExecResult.Refused;

    public static void ShowErrorPopTips(string key, string sound = "")
    {
        AudioManager.Instance.PlaySound(sound.Length == 0 ? "Sound/UI:systemhintnegative" : sound, AudioGroupType.Effect);
        UIPopupTips.ShowLocalized(key);
    }

    internal static void ForgetCommands() => PendingCounts.Clear();
}
