namespace Vexmoor.Engine;

/// <summary>What a motion does when it has played through.</summary>
public enum MotionEnd
{
    /// <summary>The model goes back to its first motion.</summary>
    Return,
    Loop,
    Hold,
}

/// <summary>One named clip of a model. <paramref name="Mark"/> is the second at which its blow lands or its shot leaves, or 0.</summary>
public sealed record ModelMotion(string Name, float Length, MotionEnd End, float Mark, MotionTrack[] Tracks)
{
    /// <summary>The event that it raises at <see cref="EventTime"/>; empty for none.</summary>
    public string Event { get; init; } = "";

    public float EventTime { get; init; }

    internal static ModelMotion Read(BinaryReader reader) => new(
        reader.ReadString(), reader.ReadSingle(), (MotionEnd)reader.ReadByte(), reader.ReadSingle(),
        reader.ReadEach(() =>
            new MotionTrack(reader.ReadString(), (MotionChannel)reader.ReadByte(), reader.ReadEach(reader.ReadStruct<MotionKey>))))
    {
        Event = reader.ReadString(),
        EventTime = reader.ReadSingle(),
    };

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write(Length);
        writer.Write((byte)End);
        writer.Write(Mark);
        writer.WriteEach(Tracks, track =>
        {
            writer.Write(track.Part);
            writer.Write((byte)track.Channel);
            writer.WriteEach(track.Keys, writer.WriteStruct);
        });
        writer.Write(Event);
        writer.Write(EventTime);
    }
}
