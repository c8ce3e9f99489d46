namespace Vexmoor.Client;

/// <summary>The answer of a dialog. The first button is always 1 and the second 2, whatever they are called.</summary>
public enum ButtonType
{
    None = 0,
    Button1 = 1,
    Button2 = 2,
    Yes = Button1,
    No = Button2,
    Ok = Button1,
    Cancel = Button2,
}
