/*
 * Shows five hero offers and a countdown. Install must run before Refresh, which fills the offers
 * it made; LateUpdate reads the stage and time from the living BattleManager.
 */
namespace Vexmoor.Client;

/// <summary>The prototype's offers and the time that its stage has left.</summary>
public sealed class BattlePanel : NetControlTag, ILateUpdate
{
    private const int Offers = 5;
    /// <summary>
    /// Indexed by the value of BattleRoundState, so the order must match: Ready is 1, Over is 3.
    /// </summary>
    private static readonly string[] StageNames = ["", "准备阶段", "战斗阶段", "结算阶段"];

    public SceneObject m_heroSelectView = null!;
    public Transform m_heroSelectContent = null!;
    public HeroSelectElementView m_heroSelectElementView = null!;
    public Text m_remainderTimeText = null!;

    private readonly List<HeroSelectElementView> _heroSelectList = [];
    private (BattleRoundState Stage, int Seconds) _shown;

    public void Install()
    {
        // Clones only what is missing, so a second call adds no offers.
        while (_heroSelectList.Count < Offers)
        {
            SceneObject offer = m_heroSelectElementView.SceneObject.Clone(m_heroSelectContent);
            offer.Name = "Offer" + _heroSelectList.Count;
            offer.SetActive(true);
            _heroSelectList.Add(offer.GetComponent<HeroSelectElementView>()!);
        }
    }

    public void Refresh(string[] heroIds)
    {
        m_heroSelectView.SetActive(true);
        // Stops at the shorter list; with fewer ids than offers, the last offers keep their old
        // hero.
        foreach ((HeroSelectElementView offer, string heroId) in _heroSelectList.Zip(heroIds))
        {
            offer.Show(heroId);
        }
    }

    public void LateUpdate()
    {
        // Seconds are cut to whole numbers, 9.98 to 9, so the text is written only when the stage
        // or the shown second changes.
        if (BattleManager.Instance is { } manager && _shown != (manager.RoundState, (int)manager.SecondsLeft))
        {
            _shown = (manager.RoundState, (int)manager.SecondsLeft);
            m_remainderTimeText.Value = $"{StageNames[(int)_shown.Stage]},剩余时间:{_shown.Seconds}";
        }
    }
}
