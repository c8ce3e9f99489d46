namespace Vexmoor.Client;

/// <summary>The sum of a round's income, and what the dusk has cost.</summary>
[NeedsRect]
public sealed class UIBattleRoundExt : Component
{
    public Text Text_TotalGoldValue = null!;
    public Text Text_TiredValue = null!;
    public SceneObject go_tiredRoot = null!;

    public void FreshView(int totalGold, int tiredValue)
    {
        Text_TotalGoldValue.Value = $"+{totalGold}";
        Text_TiredValue.Value = tiredValue.ToCachedString();
        go_tiredRoot.SetActive(tiredValue > 0);
    }
}
