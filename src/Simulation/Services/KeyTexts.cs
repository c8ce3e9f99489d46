namespace Vexmoor.Simulation;

/// <summary>Texts without a language: every key stands for itself.</summary>
public sealed class KeyTexts : IBattleTexts
{
    public string GetText(string key) => key;

    public string ReplaceSkillDesc2(string text) => text;
}
