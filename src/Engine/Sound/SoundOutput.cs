using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Vexmoor.Engine;

/// <summary>Feeds the sound device from the mixer on the device's own thread. Without a device the frame moves the mixer on.</summary>
internal static unsafe class SoundOutput
{
    private const int BlockFrames = 256;
    private const double LookSeconds = 3, LongestPause = 12, CalmSeconds = 0.5;

    private static Mixer _mixer = null!;
    private static SDL_AudioStream* _stream;
    private static double _nextLook = double.MaxValue;
    private static double _pause = LookSeconds;
    private static double _restart = double.MaxValue;
    private static volatile bool _wasAsked;

    public static bool HasDevice => _stream != null;

    public static Mixer Connect(Mixer mixer)
    {
        _mixer = mixer;
        if (Application.Mode == DisplayMode.Window)
        {
            Application.Quitting += Close;
            _nextLook = Time.Real + LookSeconds;
            if (!Open())
            {
                Log.Warning($"There is no sound device, so the game is silent until there is one. {SDL3.SDL_GetError()}");
            }
        }

        FrameLoop.Add(FramePhase.EndOfFrame, EndFrame);
        return mixer;
    }

    /// <summary>
    /// Sound starts anew: a device that is gone still asks, and when a sound server ends, its other devices only seem to be there. That
    /// holds the picture for a moment, so it waits until all have gone that go together.
    /// </summary>
    public static void OnDeviceRemoved() => _restart = Time.Real + CalmSeconds;

    private static bool Open()
    {
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Mixer.Rate };

        // Drawing on the processor keeps this thread waiting, and a buffer that runs empty crackles.
        if (Graphics.IsSoftware)
        {
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        }

        // Without a card ALSA only fills the terminal with complaints; a sound server may still be there.
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        if (OperatingSystem.IsLinux() && !HasCard())
        {
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio"u8);
        }

        if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            return false;
        }

        _stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, 0);
        if (_stream == null)
        {
            SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return false;
        }

        SDL3.SDL_ResumeAudioStreamDevice(_stream);
        return true;
    }

    private static bool HasCard() => Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any();

    private static void Close()
    {
        _restart = double.MaxValue;
        if (_stream != null)
        {
            SDL3.SDL_DestroyAudioStream(_stream);

            // Pending reports of removed devices point into the memory that this frees: a crash, if they came later.
            SDL3.SDL_PumpEvents();
            SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            _stream = null;
        }
    }

    private static void EndFrame()
    {
        _mixer.HasFocus = Application.HasFocus;
        if (_stream == null)
        {
            _mixer.Skip(Time.UnscaledDelta);
        }

        if (Time.Real >= _restart && HasDevice)
        {
            Close();
            Open();
        }

        if (Time.Real >= _nextLook)
        {
            ReopenUnlessAsked();
        }
    }

    /// <summary>A sound server that ends may not say so, and its successor is found only by starting anew.</summary>
    private static void ReopenUnlessAsked()
    {
        if (!_wasAsked)
        {
            if (HasDevice)
            {
                Close();
                _mixer.Skip(LookSeconds);
            }

            // Each vain attempt may cost a frame.
            _pause = Open() ? LookSeconds : Math.Min(2 * _pause, LongestPause);
        }

        _wasAsked = false;
        _nextLook = Time.Real + _pause;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint user, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        _wasAsked = true;
        Vector2* block = stackalloc Vector2[BlockFrames];
        for (; wantedBytes > 0; wantedBytes -= BlockFrames * sizeof(Vector2))
        {
            _mixer.Render(new Span<Vector2>(block, BlockFrames));
            SDL3.SDL_PutAudioStreamData(stream, (nint)block, BlockFrames * sizeof(Vector2));
        }
    }
}
