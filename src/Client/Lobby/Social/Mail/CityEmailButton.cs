/*
 * Reports news while any mail is unopened, opens the mail window, and refreshes on mailbox changes
 * between Listen and StopListening.
 */
namespace Vexmoor.Client;

/// <summary>The hall's way to the mailbox.</summary>
public sealed class CityEmailButton : CityCenterButton
{
    protected override bool HasNews => EmailDataMgr.Instance.GetRedCountMakeRead() > 0;

    protected override void Open() => UIEmail.OpenUI();

    protected override void Listen() => EmailDataMgr.Instance.DataChangeDlg += Refresh;

    protected override void StopListening() => EmailDataMgr.Instance.DataChangeDlg -= Refresh;
}
