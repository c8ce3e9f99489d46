/*
 * Joins a name, an input and a button to one callback. Install wires both events, and the input
 * type decides whether typing or the button is the way to act.
 */
namespace Vexmoor.Client;

/// <summary>A row of a <see cref="DebugPanel"/>.</summary>
public sealed class DebugDataSetElement : Component
{
    public Text m_KeyName = null!;
    public InputField m_Input = null!;
    public Button m_Button = null!;

    public enum InputType
    {
        /// <summary>Acts at every change that leaves a text.</summary>
        Text,

        Button,
    }

    public void Install(string name, string value, InputType inputType, Action<string> callback)
    {
        m_KeyName.Value = name;
        m_Input.SetSilently(value);
        m_Button.SceneObject.SetActive(inputType == InputType.Button);
        m_Button.OnClick.Add(() => callback(m_Input.Value));
        m_Input.OnValueChanged.Add(text =>
        {
            // In a Button row typing only edits the text, which the press then reads.
            if (inputType == InputType.Text && text != "")
            {
                callback(text);
            }
        });
    }
}
