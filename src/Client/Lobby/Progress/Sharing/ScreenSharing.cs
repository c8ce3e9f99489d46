using System.Collections;

namespace Vexmoor.Client;

/// <summary>Shares a picture of its window, and tells the player how that went.</summary>
public sealed class ScreenSharing : Component
{
    private const float HideSeconds = 0.5f;
    private const float StallSeconds = 5;

    /// <summary>Hide the window's buttons first.</summary>
    /// <param name="then">Brings them back: with true when the picture has been handed over, with false when that has stalled.</param>
    public void Share(SharePlatform platform, Action<bool> then)
    {
        StopAllRoutines();
        CancelInvoke();
        Invoke(() => then(false), StallSeconds);
        StartRoutine(DoShare(platform, then));
    }

    protected override void OnEnable() => ShareMgr.Instance.ShareBackDlg += OnShareResult;

    protected override void OnDisable()
    {
        ShareMgr.Instance.ShareBackDlg -= OnShareResult;
        UIScreenLock.Remove(this);
    }

    private IEnumerator DoShare(SharePlatform platform, Action<bool> then)
    {
        UIPopupTips.Hide();
        yield return Wait.Seconds(HideSeconds);
        yield return Wait.EndOfFrame;

        // The picture is the one drawn last, so the lock is not in it.
        UIScreenLock.Add(this, StallSeconds);
        if (ShareMgr.Instance.ShareScreen(platform) < 0)
        {
            UIScreenLock.Remove(this);
        }

        yield return null;
        CancelInvoke();
        then(true);
    }

    private void OnShareResult(ShareState state, SharePlatform platform)
    {
        UIScreenLock.Remove(this);
        if (state != ShareState.Begin)
        {
            UIPopupTips.ShowLocalized(state == ShareState.Success ? "Share_0" : state == ShareState.Fail ? "Share_1" : "Share_2");
        }
    }
}
