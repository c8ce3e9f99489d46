namespace Vexmoor.Client;

/// <summary>A message with one button that counts down to a moment of the server's clock.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupTimeDialog", true)]
[AutoCreateSingleton]
public sealed class UIPopupTimeDialog : DialogWindow<UIPopupTimeDialog>
{
    private const float LeastHeight = 250;
    private const float RefreshSeconds = 0.2f;

    private string _format = "";
    private long _endTime;

    /// <summary>
    /// The time left takes the place of {0} in <paramref name="msg"/>. <paramref name="endTime"/> counts seconds since 1970.
    /// </summary>
    public static void Open(string? title, string? msg, long endTime, string? yes, Action<ButtonType>? callback = null) =>
        ShowWith(dialog =>
        {
            dialog.Ask(PopupStyle.Done, title, yes, no: null, callback);
            (dialog._format, dialog._endTime) = (msg ?? "", endTime);
            dialog.ReserveHeightFor(dialog._format, LeastHeight);
            dialog.ShowTimeLeft();
        });

    protected override void OnStart() => InvokeRepeating(ShowTimeLeft, RefreshSeconds, RefreshSeconds);

    private static string Describe(TimeSpan left) => left switch
    {
        { Days: >= 1 } => Util.Amount(left.Days, "Common_Day"),
        { Hours: >= 1 } => Util.Amount(left.Hours, "Common_Hour") + Util.Amount(left.Minutes, "Common_Minute"),
        { Minutes: >= 1 } => Util.Amount(left.Minutes, "Common_Minute") + Util.Amount(left.Seconds, "Common_Second"),
        _ => Util.Amount(Math.Max(0, left.Seconds), "Common_Second"),
    };

    private void ShowTimeLeft() => Msg.Value = _format.Replace("{0}", Describe(Util.GetSvrDateTime(_endTime) - Util.GetSvrDateTime()).TrimEnd());
}
