using System.Collections;

namespace Vexmoor.Client;

/// <summary>What the match's flow and stage need of the screens, from entering a match until it is left.</summary>
public sealed class MatchScreens
{
    /// <summary>The player is dragging or choosing something, so a tap on the board is not meant for the avatar.</summary>
    public bool IsOperating => UIBattleVexmoorPresenter.Instance is { HasOperation: true };

    public bool IsZoomedIn => UIBattleVexmoorPresenter.Instance is { IsZoomIn: true };

    public bool IsFinishShown => UIBattlePlayerFinish.HasInstance;

    public void ShowLoading() => UIBattleLoading.CreateInstance();

    /// <summary>Seats the players on the loading screen; the loading waits for it.</summary>
    public IEnumerator ArrangeLoading(BattleCreateInfo info, FastRandom random, bool isReconnection) =>
        UIBattleLoading.Instance.Loading(info, random, isReconnection);

    public void ShowProgress(uint playerId, uint percent)
    {
        if (UIBattleLoading.HasInstance)
        {
            UIBattleLoading.Instance.UpdateProgress(playerId, percent);
            UIBattleLoading.Instance.UpdateComputerProgress(playerId, percent);
        }
    }

    /// <summary>The match is drawn behind it once: its first picture takes long, and would leave the loading screen no time to fade.</summary>
    public void HideLoading() => Scheduler.Instance.AddSingleTask(UIBattleLoading.DestroyInstance);

    public void InitializeBattle() => UIBattle.Instance.InitializeBattle();

    public void StartGame() => UIBattleVexmoorMode.Instance?.StartGame();

    /// <summary>The last call, also when loading never came as far as <see cref="InitializeBattle"/>.</summary>
    public void Close()
    {
        // The next match may load at once, with a loading screen of its own.
        Scheduler.Instance.RemoveTask(UIBattleLoading.DestroyInstance);
        UIBattleLoading.DestroyInstance();
        MatchQuestion.Withdraw();
        UIBattleFlashTips.DestroyInstance();
        UIBattleAreaSwitch.DestroyInstance();
        UIBattlePlayerFinish.DestroyInstance();
        if (UIBattle.HasInstance)
        {
            UIBattle.Instance.UninitializeBattle();
        }

        UIBattle.DestroyInstance();
        MatchPause.Clear();
    }

    /// <summary>Lets go of the selected piece, or else closes the panel that was opened last. False when there is neither.</summary>
    public bool GoBack()
    {
        if (!IsOperating)
        {
            return UISwitchViewControl.HasInstance && UISwitchViewControl.Instance.CloseLatest();
        }

        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(false, null);
        return true;
    }

    /// <summary>Hides the board while the match catches up.</summary>
    public void ShowCover(bool shown) => UIBattle.Instance.ShowCover(shown);

    /// <summary>Nothing is shown to the last who falls, whose match ends at once, nor to a bot.</summary>
    public void ShowSelfFinish(int rank)
    {
        bool goesOn = GuideManager.IsGuide || BattleStuff.BattleContext is VexmoorContext { IsDecided: false };
        if (goesOn && BattleStuff.HostPlayer is { IsComputer: false })
        {
            UIBattlePlayerFinish.ShowSelfFinish((uint)rank);
        }
    }

    /// <summary>The match is left when <see cref="IsFinishShown"/> turns false.</summary>
    public void ShowAllFinish(int rank) => UIBattlePlayerFinish.ShowAllFinish((uint)rank);
}
