namespace Vexmoor.Client;

/// <summary>Lets the back key click the button on its object, interactable or not, but none that has just come up unasked.</summary>
public sealed class UIEscapeKeyAction : Component
{
    protected override void OnEnable() => BackKey.Add(Click);

    protected override void OnDisable() => BackKey.Remove(Click);

    private void Click()
    {
        if (GetComponentInParent<UnaskedButtons>() is not { IsResting: true })
        {
            GetComponent<Button>()?.OnClick.Raise();
        }
    }
}
