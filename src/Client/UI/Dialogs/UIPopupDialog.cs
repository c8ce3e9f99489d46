/*
 * Puts a question with one or two buttons to the player and reports the answer through a callback.
 * Open1 and Open2 have the inherited Ask set the callback, title and buttons, then Tell fills in
 * the messages and effects. The back key, Close and Withdraw all end in OnClickButton, which
 * answers and then destroys the window, unless the callback has put a new question into it.
 */
namespace Vexmoor.Client;

/// <summary>A message with one or two buttons. Opening it while it is open replaces the question, whose asker is never answered.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupDialog", true)]
[AutoCreateSingleton]
public sealed class UIPopupDialog : DialogWindow<UIPopupDialog>
{
    private const float LeastHeight = 200;
    private const float LeastHeightAboveSecondMessage = 56;

    public Text Msg2 = null!;
    public SceneObject goMsg2 = null!;
    public SceneObject? BoomEffect;

    /// <summary>Hidden by the burst.</summary>
    public SceneObject[] CloseEffect = [];

    public static void Open1(
        string? title, string? msg, string? btnTxt = null, Action<ButtonType>? callback = null,
        string? msg2 = null, bool isShowBoom = false) =>
        ShowWith(dialog =>
        {
            dialog.Ask(PopupStyle.Done, title, btnTxt ?? Localization.GetText("Common_Yes"), no: null, callback);
            dialog.Tell(msg ?? "", msg2 ?? "", isShowBoom);
        });

    public static void Open2(
        string? title, string? msg, string? yes, string? no, Action<ButtonType>? callback = null,
        string? msg2 = null, bool isShowBoom = false) =>
        ShowWith(dialog =>
        {
            dialog.Ask(PopupStyle.YesNo, title, yes ?? Localization.GetText("Common_Yes"),
                no ?? Localization.GetText("Common_No"), callback);
            dialog.Tell(msg ?? "", msg2 ?? "", isShowBoom);
        });

    public static void OpenYesNo(string? title, string? msg, Action<ButtonType>? callback = null,
        string? msg2 = null, bool isShowBoom = false) =>
        Open2(title, msg, yes: null, no: null, callback, msg2, isShowBoom);

    /// <summary>A callback that acts only on the first button.</summary>
    public static Action<ButtonType> IfConfirmed(Action action) => button =>
    {
        if (button == ButtonType.Button1)
        {
            action();
        }
    };

    /// <summary>Closes a visible dialog as if that button had been clicked.</summary>
    public static void Close(ButtonType btn)
    {
        if (IsVisable)
        {
            Existing!.OnClickButton((int)btn);
        }
    }

    /// <summary>Takes back the question with that callback, and leaves any other open.</summary>
    public static void Withdraw(Action<ButtonType>? callback)
    {
        // Without the null check, a null would match an open question that has no callback and
        // close it.
        if (callback != null && IsWaitingCallback(callback))
        {
            Close(ButtonType.None);
        }
    }

    /// <summary>
    /// Delegates are equal when their method and target are, so an asker must keep the delegate it
    /// passed; a capturing lambda created anew does not match.
    /// </summary>
    public static bool IsWaitingCallback(Action<ButtonType>? callback) => IsVisable && Existing!.Callback == callback;

    protected override void OnVisable() => BackKey.Add(Dismiss);

    protected override void OnInvisable()
    {
        BackKey.Remove(Dismiss);
        // The base answers None if the question is still open. After a click the callback is
        // already cleared, so it does not run twice.
        base.OnInvisable();
    }

    private void Dismiss() => OnClickButton((int)ButtonType.None);

    private void Tell(string message, string secondMessage, bool bursts)
    {
        // A text 130.4 high reserves 200 when it stands alone, but 131 with a second message, as
        // the least height is then only 56.
        ReserveHeightFor(message, secondMessage == "" ? LeastHeight : LeastHeightAboveSecondMessage);
        (Msg.Value, Msg2.Value) = (message, secondMessage);
        goMsg2.SetActive(secondMessage != "");
        BoomEffect?.SetActive(bursts);
        if (bursts)
        {
            CloseEffect.SetActive(false);
        }
    }
}
