namespace Vexmoor.Client;

/// <summary>Names a run of wins, from the second on.</summary>
[NeedsRect]
public sealed class UIBattleWinExt : Component
{
    public Text Text_Combo = null!;

    public void FreshView(int combo)
    {
        SceneObject.SetActive(combo >= 2);
        Text_Combo.Value = Localization.GetText("UIBattle_WinCombo", combo);
    }
}
