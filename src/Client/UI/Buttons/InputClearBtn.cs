namespace Vexmoor.Client;

/// <summary>A button inside a text field that empties it, shown while there is something to remove.</summary>
public sealed class InputClearBtn : Component, ILateUpdate
{
    /// <summary>By default the nearest at or above the own object.</summary>
    public InputField? Field;

    /// <summary>By default the first at or below the own object. It stands below, as a hidden component could not show it again.</summary>
    public Button? Btn;

    public void LateUpdate()
    {
        if (Field != null)
        {
            Btn?.SceneObject.SetActive(Field.Value != "");
        }
    }

    public void OnClickBtn()
    {
        Field?.Value = "";
        Field?.OnEndEdit.Raise("");
    }

    protected override void OnCreate()
    {
        Field ??= GetComponentInParent<InputField>();
        Btn ??= GetComponentInChildren<Button>(includeInactive: true);
        Btn?.OnClick.Add(OnClickBtn);
        Btn?.SceneObject.SetActive(false);
    }
}
