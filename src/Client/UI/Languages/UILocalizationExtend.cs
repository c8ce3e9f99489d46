namespace Vexmoor.Client;

/// <summary>Binds texts to keys from code.</summary>
public static class UILocalizationExtend
{
    /// <summary>The text follows the language from now on, with these arguments.</summary>
    public static void SetLocalizationText(this Text? text, string key, params object[]? pms)
    {
        UILocalization? binding = text?.SceneObject.GetOrAddComponent<UILocalization>();
        binding?.SetKeyV1(key);
        binding?.SetParams(pms);
    }
}
