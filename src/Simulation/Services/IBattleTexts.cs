namespace Vexmoor.Simulation;

/// <summary>The language texts of records. No rule may depend on what they answer.</summary>
public interface IBattleTexts
{
    string GetText(string key);

    /// <summary>The value that a description's placeholder names by a member path on a record.</summary>
    object GetMemberValue(object record, string memberPath);

    /// <summary>Applies the configured word replacements to a long description.</summary>
    string ReplaceSkillDesc2(string text);
}
