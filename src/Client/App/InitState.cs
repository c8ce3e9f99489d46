/*
 * Shows the start-up media and then hands over to the login. Entering starts a timer and the
 * PlayVideo coroutine, which takes the first ".mp4" entry. StartPictures takes over when there is
 * no video, or when it starts late, fails or ends. Both coroutines are kept in _routine, so
 * leaving the state stops the one at work. The timer and the end of the pictures both lead to
 * Finish.
 */
using System.Collections;
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The splash: the first video of the host's list, then its pictures. The login follows after ten seconds at the latest.</summary>
public sealed class InitState : GameStateSingleton<InitState>
{
    public const string Folder = "splash";

    /// <summary>The line of the log that says so.</summary>
    public const string FirstPicture = "The first picture is shown.";

    private const float LongestSeconds = 10f;
    private const float VideoStartSeconds = 5f;
    private const float DefaultPictureSeconds = 1.3f;

    private Routine? _routine;
    private VideoPlayer? _video;
    private Texture2D? _picture;

    /// <summary>
    /// Entries are split by ";" and a picture may add its seconds after ":". "a.mp4;b.png:2" gives
    /// a video, then a picture for two seconds.
    /// </summary>
    private static string[] Entries => AppUtil.GetSplashList().Split(';', StringSplitOptions.RemoveEmptyEntries);

    public override void OnEnterState(object? arg)
    {
        Scheduler.Instance.AddSingleTask(Finish, LongestSeconds);
        UIInit.CreateInstance();
        Scheduler.Instance.StartCoroutine(PlayVideo(), ref _routine);
    }

    public override void OnLeaveState()
    {
        Scheduler.Instance.RemoveTask(Finish);
        Scheduler.Instance.StopCoroutine(ref _routine);
        // This comes before UIInit is destroyed, because DropVideo clears the video picture
        // through it.
        DropVideo();
        UIInit.DestroyInstance();
        // A picture is left here only if the state ended before ShowPictures destroyed it.
        _picture?.Destroy();
        _picture = null;
    }

    private static string ExtensionOf(string name) => Path.GetExtension(name).ToLowerInvariant();

    private void Finish()
    {
        // The timer and the pictures can both call this, so a call after the state was left must
        // do nothing.
        if (Active)
        {
            ParentFsm!.EnterState(LoginState.Name);
        }
    }

    private IEnumerator PlayVideo()
    {
        yield return null;
        if (Array.Find(Entries, entry => ExtensionOf(entry) == ".mp4") is { } name)
        {
            VideoPlayer video = PrepareVideo(name);
            double deadline = Time.Real + VideoStartSeconds;
            yield return Wait.Until(() => video.IsPlaying || Time.Real >= deadline);
            if (video.IsPlaying)
            {
                // From here the player's Ended or Failed event starts the pictures.
                yield break;
            }
        }

        StartPictures();
    }

    private VideoPlayer PrepareVideo(string name)
    {
        UIInit.Instance.HideSplash();
        VideoPlayer video = UIInit.Instance.SceneObject.AddComponent<VideoPlayer>();
        video.Path = Path.Combine(ResUtility.AppContentPath(), Folder, name);
        // The handlers are attached before Prepare is called, so none of its events can be missed.
        video.Prepared += () =>
        {
            UIInit.Instance.ShowVideo(video.Picture);
            video.Play();
        };
        video.Ended += StartPictures;
        video.Failed += reason =>
        {
            Log.Warning($"PlayVideo Error:{reason}");
            StartPictures();
        };
        video.Prepare();
        return _video = video;
    }

    private void DropVideo()
    {
        UIInit.Instance?.ShowVideo(null);
        _video.IfAlive()?.DestroyNow();
        _video = null;
    }

    /// <summary>
    /// Also runs when no video was made; then there is no player to destroy and the pictures simply
    /// start.
    /// </summary>
    private void StartPictures()
    {
        DropVideo();
        Scheduler.Instance.StartCoroutine(ShowPictures(), ref _routine);
    }

    private IEnumerator ShowPictures()
    {
        yield return null;
        foreach (string[] entry in Entries.Select(entry => entry.Split(':')).Where(entry => ExtensionOf(entry[0]) is ".png" or ".jpg"))
        {
            AsyncResult<byte[]> file = Utility.ReadStreamingAssetsWww($"{Folder}/{entry[0]}");
            yield return file;
            _picture = file.Result is { } bytes ? Texture2D.FromImage(bytes) : null;
            // A file without bytes or without a usable image is skipped, and the next entry gets
            // its turn.
            if (_picture == null)
            {
                continue;
            }

            // The frame that decoded the picture is long, and must not count towards its time.
            yield return null;
            // "b.png:2.5" gives 2.5 seconds; "b.png" and "b.png:x" give 1.3. The invariant culture
            // keeps the point a decimal point on every system.
            float seconds = entry is [_, var time, ..] && float.TryParse(time, CultureInfo.InvariantCulture, out float given)
                ? given
                : DefaultPictureSeconds;
            UIInit.Instance.ShowSplash(_picture, seconds);
            Log.Info(FirstPicture);
            yield return Wait.Seconds(seconds);
            UIInit.Instance.HideSplash();
            _picture.Destroy();
            _picture = null;
        }

        Finish();
    }
}
