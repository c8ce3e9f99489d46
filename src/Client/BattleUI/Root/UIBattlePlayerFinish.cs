namespace Vexmoor.Client;

/// <summary>Tells players where the match has left them: out while it goes on, placed at its end, or the winner.</summary>
[ResourceConfig("UI/Prefabs/Battle/BattleEnd/UIBattlePlayerFinish", true)]
public sealed class UIBattlePlayerFinish : UIMenu<UIBattlePlayerFinish>, ILateUpdate
{
    public const float MusicFadeSeconds = 0.5f;
    private const float StingerVolume = 0.5f;
    private const float CheerDelay = 0.5f;
    private const float CheerPeriod = 2.4f;

    /// <summary>One leap of joy; "victory" itself lasts only while its flag is set.</summary>
    private const string CheerState = "upgrade";

    public SceneObject ObjSelfFinish = null!;
    public SceneObject FX_Finish = null!;
    public Text Text_SelfFinishRank = null!;
    public SceneObject ObjAllFinish = null!;
    public Text Text_Rank = null!;
    public Text TxtWinnerName = null!;
    public SceneObject ObjWinAllFinish = null!;
    public Text Text_WinnerName = null!;
    public ModelView Winner = null!;
    public SceneObject GuideFinish = null!;
    public Text Text_GuideWin = null!;
    public Text Text_GuideLose = null!;

    /// <summary>Each shows the local player's avatar.</summary>
    public ModelView[] Avatars = [];

    /// <summary>The lines that say that dusk has put the player out.</summary>
    public SceneObject[] Causes = [];

    private uint _soundHandle;

    /// <summary>The match's music gives way to that of the result.</summary>
    public bool IsMusicPlaying => AudioManager.Instance.IsPlaying(_soundHandle);

    public static void ShowSelfFinish(uint rank) => ShowWith(window =>
    {
        window.Text_SelfFinishRank.Value = Localization.GetText("Battle_Finish_Rank", rank);
        window.Show(window.ObjSelfFinish, "Sound/Bgm:bgm_battle_dead");
        window.FX_Finish.Restart();
    });

    public static void ShowAllFinish(uint rank) => ShowWith(window =>
    {
        List<BattlePlayer> winners = BattleStuff.BattleContext!.PlayerMgr.RankedTeamList[0].PlayerList;
        window.TxtWinnerName.Value = string.Concat(winners.Select(player => "  " + UIBattleHelper.NameOf(player)));
        window.Text_WinnerName.Value = string.Join(" & ", winners.Select(UIBattleHelper.NameOf));
        window.Text_Rank.Value = Localization.GetText("Battle_Rank", rank);
        if (rank == 1)
        {
            window.Show(window.ObjWinAllFinish, "Sound/Bgm:bgm_battle_win");
        }
        else
        {
            window.Show(window.ObjAllFinish, "Sound/Bgm:bgm_battle_end");
        }
    });

    /// <summary>The player goes on watching: a board on which somebody still plays.</summary>
    public void OnClickSelfQuit()
    {
        Close();
        if (BattleStuff.LockPlayer is { IsFinish: true } watched
            && watched.Context.PlayerMgr.RankedTeamList.SelectMany(team => team.PlayerList).FirstOrDefault(player => !player.IsFinish) is { } leader)
        {
            UIBattlePlayerPanel.Instance.Visit(leader);
        }
    }

    public void OnClickFinishQuit()
    {
        Close();
        GuideManager.LeaveMatch();
    }

    // The server's word of it can come a moment before this client has seen it.
    public void LateUpdate() => Causes.SetActive(BattleStuff.HostPlayer is { IsTiredOut: true });

    protected override void OnInitialize()
    {
        // These would lie over the result, or show through it.
        MatchQuestion.Withdraw();
        if (UITopTipWindow.HasInstance)
        {
            UITopTipWindow.Instance.CloseWindow();
        }

        UIBattleSettings.DestroyInstance();
        if (UIBattlePicBook.IsVisable)
        {
            UIBattlePicBook.Instance.OnClose();
        }

        if (UISecondaryPopupView.HasInstance)
        {
            UISecondaryPopupView.Instance.CloseView();
        }

        UIBattlePicBook.IsVisable = false;
        if (UISwitchViewControl.HasInstance)
        {
            UISwitchViewControl.Instance.CloseAllActiveView();
        }
    }

    protected override void OnUninitialize()
    {
        AudioManager.Instance.StopSound(_soundHandle, MusicFadeSeconds);
        MatchPause.Release(this);
    }

    private void Show(SceneObject view, string stinger)
    {
        AudioManager.Instance.StopSound(_soundHandle, MusicFadeSeconds);
        _soundHandle = AudioManager.Instance.PlaySound(stinger, StingerVolume);
        foreach (ModelView avatar in Avatars)
        {
            avatar.ShowAvatar(BattleStuff.HostPlayer?.ChessPlayerSkinId ?? 0);
        }

        if (GuideManager.IsGuide)
        {
            Text_GuideLose.SceneObject.SetActive(view == ObjSelfFinish);
            Text_GuideWin.SceneObject.SetActive(view != ObjSelfFinish);
            MatchPause.Hold(this);
            UIGuideTipView.Instance?.CloseView();
            GuidePanel.Instance.Button_Leave.SceneObject.SetActive(false);
            view = GuideFinish;
        }

        ObjSelfFinish.SetActive(false);
        ObjAllFinish.SetActive(false);
        ObjWinAllFinish.SetActive(false);
        view.Restart();
        if (view == ObjWinAllFinish)
        {
            InvokeRepeating(() => Winner.Play(CheerState), CheerDelay, CheerPeriod);
        }
    }
}
