namespace Vexmoor.Client;

/// <summary>Gives the battle records their names and descriptions in the player's language.</summary>
internal sealed class BattleTexts : IBattleTexts
{
    public string GetText(string key) => Localization.GetText(key);

    public string ReplaceSkillDesc2(string text) => Util.ReplaceSkillDesc2(text);
}
