namespace Vexmoor.Client;

/// <summary>Shows the age rating where the server asks for it.</summary>
public sealed class UIAgeLimitNode : Component
{
    public SceneObject? TraContent;

    protected override void OnCreate() => TraContent?.SetActive(SelfPlayerInfo.Instance.CheckFuncState(eFunctionSwitchType.Show12plus));
}
