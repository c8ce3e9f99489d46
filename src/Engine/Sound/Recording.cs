using NVorbis;

namespace Vexmoor.Engine;

/// <summary>The samples of one file. A worker decodes them from the front while the mixer already plays what is there.</summary>
public sealed class Recording
{
    private byte[]? _ogg;
    private volatile int _readyFrames;

    /// <summary>From samples that are at hand, channels interleaved.</summary>
    public Recording(short[] samples, int channels, int rate, float gain = 0f)
        : this(null, samples.Length / channels, channels, rate, gain) => (Samples, _readyFrames) = (samples, Frames);

    private Recording(byte[]? ogg, int frames, int channels, int rate, float gain)
    {
        _ogg = ogg;
        Frames = frames;
        Channels = channels;
        Rate = rate;
        Gain = gain;
    }

    public int Frames { get; }

    public int Channels { get; }

    public int Rate { get; }

    /// <summary>Decibels that balance it against the other sounds.</summary>
    public float Gain { get; }

    internal short[] Samples { get; private set; } = [];

    internal int ReadyFrames => _readyFrames;

    /// <summary>Stores a file. <paramref name="frames"/> cuts it to the exact length of its loop.</summary>
    /// <exception cref="ArgumentException">It is no Ogg Vorbis file.</exception>
    public static void Write(BinaryWriter writer, byte[] ogg, int? frames, float gain)
    {
        using var decoder = new VorbisReader(new MemoryStream(ogg));
        writer.Write(ogg.Length);
        writer.Write(ogg);
        writer.Write(frames ?? (int)decoder.TotalSamples);
        writer.Write(decoder.Channels);
        writer.Write(decoder.SampleRate);
        writer.Write(gain);
    }

    internal static Recording Read(BinaryReader reader) =>
        new(reader.ReadBytes(reader.ReadInt32()), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadSingle());

    internal Task Decode()
    {
        if (Interlocked.Exchange(ref _ogg, null) is not { } ogg)
        {
            return Task.CompletedTask;
        }

        return Task.Run(() =>
        {
            Samples = new short[Frames * Channels];
            Guarded.Call(Fill, ogg);
            // What could not be decoded is silence, so that the sound still ends.
            _readyFrames = Frames;
        });
    }

    private void Fill(byte[] ogg)
    {
        using var decoder = new VorbisReader(new MemoryStream(ogg));
        float[] block = new float[1024 * Channels];
        int filled = 0;
        while (decoder.ReadSamples(block, 0, Math.Min(block.Length, Samples.Length - filled)) is > 0 and int count)
        {
            foreach (float sample in block.AsSpan(0, count))
            {
                Samples[filled++] = (short)(sample * short.MaxValue);
            }

            _readyFrames = filled / Channels;
        }
    }
}
