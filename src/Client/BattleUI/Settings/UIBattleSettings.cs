namespace Vexmoor.Client;

/// <summary>The settings that matter in a match, and the way to give it up.</summary>
[ResourceConfig("UI/Prefabs/Battle/UIBattleSettings", true)]
public sealed class UIBattleSettings : SettingsWindow<UIBattleSettings>, ILateUpdate
{
    private const float TooEarlyAlpha = 0.3f;

    public TabButtonGroup TabBtns = null!;

    /// <summary>Match, sound and picture.</summary>
    public SceneObject[] Pages = [];
    public CanvasGroup SurrenderGroup = null!;

    /// <summary>All but the veil, which stays behind the question and until the finish screen comes.</summary>
    public SceneObject Box = null!;

    /// <summary>Why the player cannot give up now.</summary>
    public Text Refusal = null!;

    public static void OpenUI() => CreateInstance();

    public void OnTab(int index)
    {
        TabBtns.CurIndex = index;
        for (int i = 0; i < Pages.Length; i++)
        {
            Pages[i].SetActive(i == index);
        }
    }

    public void OnClickSurrender()
    {
        if (BattleStuff.HostPlayer is not { } host)
        {
            return;
        }

        string? refusal = Surrender.Refusal(host);
        Refusal.Value = refusal ?? "";
        if (refusal == null)
        {
            Afterimage.Leave(Box.Transform, "popupOut");
            Box.SetActive(false);
            Surrender.Ask(host, settled: DestroyInstance);
        }
    }

    public void LateUpdate()
    {
        // A dialog about something else has replaced the question, which would leave the veil alone.
        if (!Box.ActiveSelf && UIPopupDialog.IsVisable && !MatchQuestion.IsOpen)
        {
            DestroyInstance();
            return;
        }

        bool isTooEarly = BattleStuff.BattleContext is not { } match || match.CurRound < match.ModeCfgBase.SurrenderRound;
        if (!isTooEarly && SurrenderGroup.Alpha == TooEarlyAlpha)
        {
            Refusal.Value = "";
        }

        SurrenderGroup.Alpha = isTooEarly ? TooEarlyAlpha : 1;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        MoveChessBtn.OnValueChanged.Add(SendAvatarHome);
        OnTab(0);
    }

    // An avatar that can no longer be moved goes home.
    private static void SendAvatarHome(bool walks)
    {
        if (walks || BattleStuff.HostPlayer is not { IsFinish: false, BattleArea.Art.SelfChessPlayer: { } avatar })
        {
            return;
        }

        CommandMoveChessPlayer command = FrameCommandHelper.CreatHostCommand<CommandMoveChessPlayer>();
        command.Pos = avatar.DefaultPos;
        UIBattleHelper.SendCommand(command, onResult: null, repeatable: true);
    }
}
