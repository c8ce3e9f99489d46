namespace Vexmoor.Client;

/// <summary>Lets the back key click the button on its object, interactable or not.</summary>
public sealed class UIEscapeKeyAction : Component
{
    protected override void OnEnable() => BackKey.Add(Click);

    protected override void OnDisable() => BackKey.Remove(Click);

    private void Click() => GetComponent<Button>()?.OnClick.Raise();
}
