using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Vexmoor.Engine;

/// <summary>Feeds the sound device from the mixer on the device's own thread. Without a device the frame moves the mixer on.</summary>
internal static unsafe class SoundOutput
{
    private const int BlockFrames = 256;

    private static Mixer _mixer = null!;
    private static SDL_AudioStream* _stream;

    public static bool HasDevice => _stream != null;

    public static Mixer Connect(Mixer mixer)
    {
        _mixer = mixer;
        if (Application.Mode == DisplayMode.Window)
        {
            Open();
        }

        FrameLoop.Add(FramePhase.EndOfFrame, EndFrame);
        return mixer;
    }

    private static void Open()
    {
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Mixer.Rate };

        // Drawing on the processor keeps this thread waiting, and a buffer that runs empty crackles.
        if (Graphics.IsSoftware)
        {
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        }

        // Without a card ALSA only fills the terminal with complaints; a sound server may still be there.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd"))
        {
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio"u8);
        }

        if (SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            _stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, 0);
        }

        if (_stream == null)
        {
            Log.Warning($"There is no sound device, so the game is silent. {SDL3.SDL_GetError()}");
            return;
        }

        SDL3.SDL_ResumeAudioStreamDevice(_stream);
        Application.Quitting += Close;
    }

    private static void Close()
    {
        SDL3.SDL_DestroyAudioStream(_stream);
        _stream = null;
    }

    private static void EndFrame()
    {
        _mixer.HasFocus = Application.HasFocus;
        if (_stream == null)
        {
            _mixer.Skip(Time.UnscaledDelta);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint user, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        Vector2* block = stackalloc Vector2[BlockFrames];
        for (; wantedBytes > 0; wantedBytes -= BlockFrames * sizeof(Vector2))
        {
            _mixer.Render(new Span<Vector2>(block, BlockFrames));
            SDL3.SDL_PutAudioStreamData(stream, (nint)block, BlockFrames * sizeof(Vector2));
        }
    }
}
