/*
 * Brings the installed files up to date in three stages: extraction, application update and
 * resource update. Each one hands a callback to ResManager, and the callback completes the stage,
 * sends the login back to an earlier one or passes progress to the screen. Progress goes through
 * IfAlive, so a callback that outlives the screen does not touch it.
 */
namespace Vexmoor.Client;

public sealed partial class LoginState
{
    private void ExtractResources()
    {
        // True means that OnResExtract will report the end. The flag then leads through the logout
        // state once the updates are done. False means that there is nothing to wait for.
        if (ResManager.Instance.ProcessResExtract(OnResExtract))
        {
            _needRelogin = true;
        }
        else
        {
            CompleteExtraction();
        }
    }

    private void OnResExtract(long total, long extracted, bool isFinished)
    {
        _login.IfAlive()?.OnResourceExtract(total, extracted, isFinished);
        if (isFinished)
        {
            CompleteExtraction();
        }
    }

    private void CompleteExtraction()
    {
        // At a first start the screen has opened before any resource version was stored.
        _login.IfAlive()?.RefreshVersion();
        Complete(eLoginStage.ResExtract);
    }

    private void UpdateApplication()
    {
        ShowProcess(false);
        Prompt("Login_19");
        ResManager.Instance.ProcessApkUpdate(OnApkUpdate);
    }

    private void OnApkUpdate(eResUpdateState state, long total, long current, object? extra)
    {
        switch (state)
        {
            case eResUpdateState.Finish:
                ShowProcess(false);
                Complete(eLoginStage.ApkUpdated);
                break;
            // Must stand before the later NewAddress case, which handles the state without an
            // address by connecting again.
            case eResUpdateState.NewAddress when extra != null:
                Hall.InitSvrAddrInfo($"{extra}".Trim(), bOriginal: true);
                Reconnect();
                break;
            case eResUpdateState.CheckTimeOut:
                Reconnect();
                break;
            case eResUpdateState.NewAddress or eResUpdateState.Disconnect:
                // The connection is gone already, so only its stage is taken back, without
                // Hall.Disconnect.
                Redo(eLoginStage.NetConnected);
                break;
            default:
                _login.IfAlive()?.OnApkUpdate(state, total, current);
                break;
        }
    }

    private void UpdateResources()
    {
        ShowProcess(false);
        Prompt("Login_25");
        ResManager.Instance.ProcessResUpdate(OnResUpdate);
    }

    private void OnResUpdate(eResUpdateState state, long total, long current)
    {
        switch (state)
        {
            case eResUpdateState.Finish or eResUpdateState.Logout:
                // The "or" keeps a request that the extraction made. It must come before Complete,
                // since NextStage reads the flag right away to choose the logout.
                _needRelogin |= state == eResUpdateState.Logout;
                _login.IfAlive()?.OnResourceUpdate(state, total, current);
                ShowProcess(false);
                Complete(eLoginStage.ResUpdated);
                break;
            case eResUpdateState.CheckTimeOut:
                Reconnect();
                break;
            case eResUpdateState.NeedExtract:
                // Extraction is the first stage in NextStage. ResUpdated is still missing, so the
                // login returns to this update afterwards.
                Redo(eLoginStage.ResExtract);
                break;
            case eResUpdateState.Disconnect:
                Redo(eLoginStage.NetConnected);
                break;
            default:
                _login.IfAlive()?.OnResourceUpdate(state, total, current);
                break;
        }
    }

    private void Reconnect()
    {
        // The old connection is closed first, because Redo may start the next one at once.
        Hall.Disconnect();
        Redo(eLoginStage.NetConnected);
    }
}
