using System.Collections;

namespace Vexmoor.Client;

/// <summary>Leads what the match's flow asks for to the window that shows it.</summary>
public sealed class MatchScreens : IMatchScreens
{
    public bool IsOperating => UIBattleVexmoorPresenter.Instance is { HasOperation: true };

    public bool IsZoomedIn => UIBattleVexmoorPresenter.Instance is { IsZoomIn: true };

    public bool IsFinishShown => UIBattlePlayerFinish.HasInstance;

    public void ShowLoading() => UIBattleLoading.CreateInstance();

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

    public void HideLoading() => UIBattleLoading.DestroyInstance();

    public void InitializeBattle() => UIBattle.Instance.InitializeBattle();

    public void StartGame() => UIBattleVexmoorMode.Instance?.StartGame();

    public void Close()
    {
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

    public void ShowCover(bool shown) => UIBattle.Instance.ShowCover(shown);

    public float FadeIn() => UIBattleAreaSwitch.FadeIn();

    public float FadeOut() => UIBattleAreaSwitch.FadeOut();

    public void ShowSelfFinish(int rank)
    {
        // Nobody sits behind a bot who could choose between staying and leaving.
        if (BattleStuff.HostPlayer is { IsComputer: false })
        {
            UIBattlePlayerFinish.ShowSelfFinish((uint)rank);
        }
    }

    public void ShowAllFinish(int rank) => UIBattlePlayerFinish.ShowAllFinish((uint)rank);
}
