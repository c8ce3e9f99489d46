namespace Vexmoor.Client;

/// <summary>The way from the hall into a match of the server: the battle login, and what happens when it fails.</summary>
internal static class MatchEntry
{
    private const float LockSeconds = 12;

    /// <summary>The player has given up the line to a match, which waits for them until the server tells its result.</summary>
    public static bool IsAwaited => BattleState.Instance?.Server == null
        && BattleConnector.Instance is { LoginParam: not null, State: ConnectionState.Offline };

    public static void Join(ulong battleId, string address)
    {
        BattleConnector.Instance.LoginParam = new BattleLoginParam { BattleId = battleId, SvrAddr = address };
        Login();
    }

    /// <summary>For a match that the server says is running. A login that is under way, or has succeeded, is left alone.</summary>
    public static void Rejoin(ulong battleId, string address)
    {
        BattleConnector.Instance.LoginParam = new BattleLoginParam { BattleId = battleId, SvrAddr = address };
        if (BattleConnector.Instance.State == ConnectionState.Offline)
        {
            Login();
        }
    }

    /// <summary>What each button for the next match does first. False when no match waits.</summary>
    public static bool TryReturn()
    {
        bool isAwaited = IsAwaited;
        if (isAwaited)
        {
            Login();
        }

        return isAwaited;
    }

    /// <summary>No match waits any more.</summary>
    public static void Forget()
    {
        if (IsAwaited)
        {
            BattleConnector.Instance.LoginParam = null;
            TeamManager.Instance.NotifyTeamStatusChange();
        }
    }

    private static void Login()
    {
        if (BattleConnector.Instance.LoginParam == null)
        {
            return;
        }

        if (!BattleState.IsInstanceActive)
        {
            UIScreenLock.Add(CSMsgID.REQ_PVP_LOGIN, LockSeconds);
        }

        BattleConnector.Instance.Login(OnBattleLoginCallback);
    }

    // The connector enters the match itself, and tells of a refusal. Inside a match it also does the asking.
    private static void OnBattleLoginCallback(CSTcpMsg? answer)
    {
        UIScreenLock.Remove(CSMsgID.REQ_PVP_LOGIN);
        if (!HallState.IsInstanceActive)
        {
            return;
        }

        SelfPlayerInfo.Instance.MatchingInfo.StopMatching();

        // The buttons for the next match lead back into this one now, or no longer do after a refusal.
        TeamManager.Instance.NotifyTeamStatusChange();
        if (answer == null)
        {
            UIPopupDialog.OpenYesNo(Localization.GetText("Common_Prompt"), Localization.GetText("NetExp_0"),
                UIPopupDialog.IfConfirmed(Login));
        }
    }
}
