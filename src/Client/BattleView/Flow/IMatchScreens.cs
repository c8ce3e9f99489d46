using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// What the match's flow and stage need of the screens over the board. They exist from entering a match until it is left.
/// </summary>
public interface IMatchScreens
{
    /// <summary>The player is dragging or choosing something, so a tap on the board is not meant for the avatar.</summary>
    bool IsOperating { get; }

    bool IsZoomedIn { get; }

    bool IsFinishShown { get; }

    void ShowLoading();

    /// <summary>Seats the players on the loading screen; the loading waits for it.</summary>
    IEnumerator ArrangeLoading(BattleCreateInfo info, FastRandom random, bool isReconnection);

    void ShowProgress(uint playerId, uint percent);

    void HideLoading();

    /// <summary>The match is loaded and has not begun.</summary>
    void InitializeBattle();

    /// <summary>Everybody is ready, and the match runs.</summary>
    void StartGame();

    /// <summary>The last call, also when loading never came as far as <see cref="InitializeBattle"/>.</summary>
    void Close();

    /// <summary>Hides the board while the match catches up.</summary>
    void ShowCover(bool shown);

    /// <summary>Veils the board while another camp's comes up, and answers the seconds that this takes.</summary>
    float FadeIn();

    /// <inheritdoc cref="FadeIn"/>
    float FadeOut();

    /// <summary>The local player is out, and the match goes on.</summary>
    void ShowSelfFinish(int rank);

    /// <summary>The match is over. It is left when <see cref="IsFinishShown"/> turns false.</summary>
    void ShowAllFinish(int rank);
}
