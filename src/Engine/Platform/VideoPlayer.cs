/*
 * Runs ffmpeg as a child process and turns its raw output into a texture at a steady 30 pictures a
 * second. Prepare starts Decode on a worker, which passes frames through a bounded channel; Update
 * takes them out as the play clock demands, so textures and events are touched only there. Path
 * has to be set before Prepare, because the worker reads it. A player decodes once: _stop is never
 * cleared, so further calls of Prepare do nothing.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Threading.Channels;

namespace Vexmoor.Engine;

/// <summary>
/// Plays the pictures of a video file into a texture, without sound. The machine's ffmpeg decodes them; without one, preparing fails.
/// Events are raised in the player's update, never inside the call that led to them.
/// </summary>
public sealed class VideoPlayer : Component, IUpdate
{
    private const string Decoder = "ffmpeg";
    private const int Width = 1280;
    private const int Height = 720;
    private const int FramesPerSecond = 30;
    /// <summary>
    /// Bounds the queue: when it is full, WriteAsync waits, and the unread pipe in turn holds
    /// ffmpeg back.
    /// </summary>
    private const int FramesAhead = 3;

    public string Path = "";

    private Channel<byte[]>? _frames;
    private CancellationTokenSource? _stop;
    private Task<string?>? _decoding;
    private double _playedSeconds;
    private int _shownFrames;

    /// <summary>The first frame is in <see cref="Picture"/>.</summary>
    public event Action? Prepared;

    public event Action? Ended;

    /// <summary>Raised with the reason.</summary>
    public event Action<string>? Failed;

    /// <summary>16:9; a video of another shape has black bars.</summary>
    public Texture2D? Picture { get; private set; }

    public bool IsPlaying { get; private set; }

    public void Prepare()
    {
        if (_stop == null)
        {
            _stop = new CancellationTokenSource();
            _frames = System.Threading.Channels.Channel.CreateBounded<byte[]>(FramesAhead);
            _decoding = Task.Run(() => Decode(_frames.Writer, _stop.Token));
        }
    }

    public void Play() => IsPlaying = true;

    public void Update()
    {
        if (_decoding == null)
        {
            return;
        }

        _playedSeconds += IsPlaying ? Time.UnscaledDelta : 0;
        // Read before the queue is tried. Asked afterwards, the worker could queue its last frames
        // and complete in between, and they would be lost.
        bool isDecoded = _decoding.IsCompleted;
        // At 0 seconds 0 <= 0 holds, so the first frame appears without Play. At 0.05 seconds the
        // limit is 1.5, so a second frame follows and a third waits. A Prepared handler may lead
        // to OnDestroy, hence the repeated null check.
        while (_decoding != null && _shownFrames <= _playedSeconds * FramesPerSecond)
        {
            if (_frames!.Reader.TryRead(out byte[]? frame))
            {
                Show(frame);
                continue;
            }

            if (isDecoded)
            {
                Finish(_decoding.Result ?? (_shownFrames == 0 ? "It holds no picture." : null));
            }

            return;
        }
    }

    protected override void OnDestroy()
    {
        // Makes Update return early, so the cancellation is not reported as a failure.
        _decoding = null;
        _stop?.Cancel();
        Picture?.Destroy();
    }

    private void Show(byte[] frame)
    {
        Picture ??= new Texture2D(Width, Height);
        Picture.SetPixels(0, 0, Width, Height, frame, topDown: true);
        if (++_shownFrames == 1)
        {
            Prepared?.Invoke();
        }
    }

    private void Finish(string? error)
    {
        _decoding = null;
        IsPlaying = false;
        if (error == null)
        {
            Ended?.Invoke();
        }
        else
        {
            Failed?.Invoke($"The video '{Path}' cannot be played. {error}");
        }
    }

    /// <summary>Runs on a worker. Gives what went wrong, or none.</summary>
    private async Task<string?> Decode(ChannelWriter<byte[]> frames, CancellationToken stop)
    {
        try
        {
            using Process decoder = Process.Start(DecoderCommand())!;
            using CancellationTokenRegistration ending = stop.Register(decoder.Kill);
            // Drained alongside the pictures, since a full error pipe would block ffmpeg.
            Task<string> complaints = decoder.StandardError.ReadToEndAsync(stop);

            // Beside the queued frames, one is being filled and one being shown.
            byte[][] buffers = [.. Enumerable.Range(0, FramesAhead + 2).Select(_ => new byte[Width * Height * 4])];
            // Buffer 0 is refilled only after 4 is queued. The queue then holds at most 2, 3 and
            // 4, so 1 was taken and Show has returned for 0.
            for (int i = 0; ; i = (i + 1) % buffers.Length)
            {
                byte[] frame = buffers[i];
                // A short read means the output ended; an incomplete frame is dropped.
                if (await decoder.StandardOutput.BaseStream.ReadAtLeastAsync(frame, frame.Length, false, stop) < frame.Length)
                {
                    break;
                }

                await frames.WriteAsync(frame, stop);
            }

            await decoder.WaitForExitAsync(stop);
            return decoder.ExitCode == 0 ? null : (await complaints).Trim();
        }
        catch (Win32Exception)
        {
            return $"The program '{Decoder}' is not installed.";
        }
        catch (Exception error) when (error is OperationCanceledException or IOException)
        {
            return error.Message;
        }
    }

    /// <summary>
    /// Scaling and padding must yield exactly Width by Height in four bytes a pixel, or the frame
    /// reads lose step. A square video becomes 720 by 720 with bars of 280 at each side.
    /// </summary>
    private ProcessStartInfo DecoderCommand() => new(Decoder,
    [
        "-v", "error", "-nostdin", "-protocol_whitelist", "file", "-i", $"file:{Path}", "-an",
        "-vf", $"fps={FramesPerSecond},scale={Width}:{Height}:force_original_aspect_ratio=decrease,pad={Width}:{Height}:-1:-1",
        "-f", "rawvideo", "-pix_fmt", "rgba", "pipe:1",
    ])
    {
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    };
}
