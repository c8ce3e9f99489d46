/*
 * Ties one gesture on the object to a text bubble. OnStart registers the callbacks that Trigger
 * selects, and the chosen gesture runs OnTriggerText, which opens the bubble. Except for a click,
 * the cancel callback closes it again; OnDestroy ends the registration.
 */
namespace Vexmoor.Client;

/// <summary>Explains its object in a bubble, which closes when the press ends.</summary>
public sealed class UITextTipTrigger : Component
{
    [Names("text key")]
    public string TitleText = "";

    [Names("text key")]
    public string ShowText = "";

    public TriggerType Trigger = TriggerType.LongPress;

    public enum TriggerType
    {
        None,
        Click,
        Press,
        LongPress,
    }

    public void OnTriggerText()
    {
        // The keys are looked up at each opening, so a change of language shows in the next
        // bubble.
        var tip = new TextBubbleTipData(Localization.GetText(TitleText), Localization.GetText(ShowText));

        // A click has ended already, so its bubble stays until the next touch.
        var view = new BubbleTipViewData(SceneObject, tip, isSetClickClose: Trigger == TriggerType.Click);
        UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Text, view);
    }

    /// <summary>
    /// Trigger selects the callbacks only here, so a later change does not swap them, though
    /// OnTriggerText reads it again. With None nothing opens a bubble.
    /// </summary>
    protected override void OnStart() => InputListenerManager.RegisterInputEvent(SceneObject, new InputCallback
    {
        CancelCallBack = Trigger == TriggerType.Click ? null : CloseTip,
        ClickCallBack = Trigger == TriggerType.Click ? OnTriggerText : null,
        PressCallBack = Trigger == TriggerType.Press ? OnTriggerText : null,
        LongPressCallBack = Trigger == TriggerType.LongPress ? OnTriggerText : null,
    });

    protected override void OnDestroy() => InputListenerManager.UnInputRegister(SceneObject);

    private static void CloseTip(InputListener.State state) => UIBubbleTips.CloseIfOpen(BubbleTipType.Text);
}
