/*
 * Signs the player in at the host platform, loads the hall and then logs in to the hall.
 * LogInAtHost and LogInAtHall only send a request; the answers come back through OnSDKLogin and
 * OnLogin, which are subscribed while the login state is active. A good answer completes its
 * stage, and a bad one from the hall takes earlier stages back, so that DoLogin repeats them.
 */
using System.Collections;

namespace Vexmoor.Client;

public sealed partial class LoginState
{
    private const float HostAnswerSeconds = 15f;
    private const float ShortestLoginDelay = 2f;
    private const float LongestLoginDelay = 10f;
    private const float ReadySmoothingSeconds = 1.5f;
    private const float LoadedSmoothingSeconds = 0.1f;
    private const float LongestReadySeconds = 10f;
    private const int WaitsForTexts = 2;

    /// <summary>Seconds before a failed hall login is tried again.</summary>
    private float _sdkLoginDelay = ShortestLoginDelay;

    private void LogInAtHost()
    {
        ShowProcess(false);
        int channel = Bridge.SelectChannelId;
        // Credentials at hand are reused if no channel was picked or the pick is the current one.
        // A different pick needs a new login.
        if (Bridge.HasAuthInfo && (channel == PlatformBridge.NoChannel || channel == Bridge.CurrentChannelId))
        {
            Complete(eLoginStage.SDKLogined);
            return;
        }

        // The bridge takes channel 0 for "the last one", which would put a guest on the owner's account.
        if (channel != Bridge.LastLoginChannelId)
        {
            Bridge.ClearAuthCache();
        }

        _login.ShowLoginButton(true, HostAnswerSeconds);
        Bridge.Login(channel);
    }

    private void OnSDKLogin(eSDKLoginResult result, string text)
    {
        bool isLoggedIn = result is eSDKLoginResult.Success or eSDKLoginResult.Switch;
        // Any result but Success and Switch brings the button back; only Failed also drops the
        // credentials and shows a message.
        _login.ShowLoginButton(!isLoggedIn);
        if (isLoggedIn)
        {
            // The credentials are stored first, because Complete runs the next stage before it
            // returns.
            Bridge.UpdateAuthDict(PlatformBridge.ParaseAuthParam(text));
            Complete(eLoginStage.SDKLogined);
        }
        else if (result == eSDKLoginResult.Failed)
        {
            Bridge.ClearAuthCache();
            UIPopupTips.Show(text == "" ? Localization.GetText("Login_32") : text, negativeFeedbackAudio: true);
        }
    }

    private void GetReady() => RunStage(ReadyToMain());

    /// <summary>The bar runs slowly while the hall loads, and out as soon as that is done.</summary>
    private IEnumerator ReadyToMain()
    {
        Routine? loading = null;
        Scheduler.Instance.StartCoroutine(HallWarmup.Run(), ref loading);
        float progress = 0f;
        float speed = 0f;
        double start = Time.Real;
        _login.OnReadyToMain(0f, null);
        // The limit is in real time, so loading that hangs holds the login up for about ten
        // seconds, not forever.
        while (progress < 1f && Time.Real - start < LongestReadySeconds)
        {
            yield return null;
            bool isLoaded = loading is not { IsRunning: true };
            float smoothing = isLoaded ? LoadedSmoothingSeconds : ReadySmoothingSeconds;
            progress = Mathf.SmoothDamp(progress, 0.99f, ref speed, smoothing, Time.Delta);
            // The damping aims at 0.99 and would never reach 1. Once the hall is loaded, 0.98
            // counts as full and ends the loop; before that the bar cannot fill.
            progress = isLoaded && progress >= 0.98f ? 1f : progress;
            _login.OnReadyToMain(progress, null);
        }

        // Waits for the estimated time, then asks again, at most twice. An estimate of zero or
        // less ends the wait early.
        for (int i = 0; i < WaitsForTexts && ServerLocalizationManager.Instance.GetEstimateUpdateTime() is > 0f and var seconds; i++)
        {
            yield return Wait.Seconds(seconds);
        }

        Complete(eLoginStage.ReadyToMain);
    }

    private void LogInAtHall()
    {
        // The bar that led here stays. A later try has none.
        if (!_login.ObjImgProcess.ActiveSelf)
        {
            Prompt("Login_43");
        }

        Hall.Login(isLogin_Reconnect: false);
    }

    /// <summary>
    /// A missing answer is treated like a refused authentication: both the host login and the
    /// connection are checked again after a delay.
    /// </summary>
    private void OnLogin(CSTcpMsg? answer)
    {
        switch (answer?.Rsp?.ErrCode)
        {
            case RESULT.SUCCESS:
                Complete(eLoginStage.AccountLogined);
                break;
            case RESULT.SERVER_CLOSING:
                // The connector tries again by itself.
                break;
            case null or RESULT.AUTHENTIC_FAIL:
                // The connection stage is the one that tells the player when the server is gone.
                Undo(eLoginStage.SDKLogined | eLoginStage.NetConnected);
                // The delay grows with each failure in a visit and stays between 2 and 10 seconds.
                // With a ReloginAddUp of 3 the waits are 5, 8, 10 and 10 seconds.
                _sdkLoginDelay = Math.Clamp(_sdkLoginDelay + GlobalConfig.Instance.ReloginAddUp, ShortestLoginDelay, LongestLoginDelay);
                DoLoginAfter(_sdkLoginDelay);
                break;
            default:
                // Nothing is scheduled here: the connection stage stays done, and the login waits
                // for the player's button.
                Undo(eLoginStage.SDKLogined);
                ShowProcess(false);
                _login.ShowLoginButton(true);
                break;
        }
    }
}
