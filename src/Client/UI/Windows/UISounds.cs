namespace Vexmoor.Client;

/// <summary>
/// Plays the sounds of windows and buttons, which come from no place in the scene. Every control sounds by itself when it is used,
/// unless what it sets off has a sound of its own.
/// </summary>
internal static class UISounds
{
    public const string Click = "Sound/UI:click";

    private const string Refusal = "Sound/UI:invalid", Typing = "Sound/UI:typing";

    private static (string Key, float Volume)? _press;
    private static int _lastPlayedFrame = -1;
    private static bool _isListening;

    /// <summary>Raised with the key of each sound.</summary>
    public static event Action<string>? Played;

    public static void ListenToControls()
    {
        if (!_isListening)
        {
            _isListening = true;
            Selectable.Used += OnUsed;
            FrameLoop.Add(FramePhase.LateUpdate, PlayWaitingPress);
        }
    }

    public static void Play(string key, float volume = 1)
    {
        _press = null;
        _lastPlayedFrame = Time.FrameCount;
        AudioManager.Instance?.PlaySound(key, volume, AudioGroupType.Effect);
        Played?.Invoke(key);
    }

    /// <summary>Plays late in this frame, and only if no other sound does. Of several the first counts.</summary>
    public static void PlayForPress(string key = Click, float volume = 1)
    {
        if (_lastPlayedFrame != Time.FrameCount)
        {
            _press ??= (key, volume);
        }
    }

    private static void PlayWaitingPress()
    {
        if (_press is var (key, volume))
        {
            Play(key, volume);
        }
    }

    private static void OnUsed(Selectable control)
    {
        if (control is InputField)
        {
            PlayForPress(Typing);
        }
        else if (!control.IsInteractable && control.GetComponent<ButtonClickScale>() == null)
        {
            PlayForPress(Refusal);
        }
        else if (control.GetComponent<ClickAudio>() is { } own)
        {
            own.Play();
        }
        else if (control is not Button { IsVeil: true, OnClick.HasListeners: false })
        {
            PlayForPress();
        }
    }
}
