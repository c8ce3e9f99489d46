namespace Vexmoor.Client;

public enum PopupStyle
{
    Done,
    YesNo,
}

/// <summary>A window that puts one question and answers it exactly once, however it ends, unless a new question replaces it.</summary>
public abstract class DialogWindow<T> : UIMenu<T>
    where T : DialogWindow<T>
{
    public Text Title = null!;
    public Text Msg = null!;
    public Button Btn1 = null!;
    public Button Btn2 = null!;
    public Text Btn1Text = null!;
    public Text Btn2Text = null!;

    private int _questions;

    protected Action<ButtonType>? Callback { get; private set; }

    /// <summary>For the open question; the next one is centred again.</summary>
    public static void SetAlignment(Alignment align) => Existing?.Msg.Align = align;

    public void OnClickButton(int btnId)
    {
        int question = _questions;
        Answer((ButtonType)btnId);

        // The callback may have put the next question into this window.
        if (question == _questions)
        {
            SceneObject.DestroyNow();
        }
    }

    protected void Ask(PopupStyle style, string? title, string? yes, string? no, Action<ButtonType>? callback)
    {
        _questions++;
        Callback = callback;
        Title.Value = string.IsNullOrEmpty(title) ? Localization.GetText("Prompt") : title;
        Msg.Align = Alignment.Center;
        (Btn1Text.Value, Btn2Text.Value) = (yes ?? "", no ?? "");
        Btn2.SceneObject.SetActive(style == PopupStyle.YesNo);
    }

    protected void ReserveHeightFor(string message, float least) =>
        Msg.GetComponent<LayoutElement>()?.MinHeight = MathF.Max(MathF.Ceiling(Utility.GetTextHeight(message, Msg)), least);

    protected override void OnInitialize() => Layout.RebuildNow(Transform);

    protected override void OnInvisable() => Answer(ButtonType.None);

    private void Answer(ButtonType choice)
    {
        Action<ButtonType>? callback = Callback;
        Callback = null;
        Guarded.Call(callback, choice);
    }
}
