namespace Vexmoor.Simulation;

/// <summary>The language texts of records. No rule may depend on what they answer.</summary>
public interface IBattleTexts
{
    string GetText(string key);

    /// <summary>Applies the configured word replacements to a long description.</summary>
    string ReplaceSkillDesc2(string text);
}
