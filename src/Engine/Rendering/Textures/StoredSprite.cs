namespace Vexmoor.Engine;

/// <summary>A sprite as a bundle holds it. It names its texture, which is a built-in asset.</summary>
public sealed record StoredSprite(string Texture, Rect Rect, float PixelsPerUnit)
{
    public Edges Border { get; init; }

    public Edges Outside { get; init; }

    public bool HasOwnColors { get; init; }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Texture);
        ReadOnlySpan<float> numbers =
        [
            Rect.X, Rect.Y, Rect.Width, Rect.Height, PixelsPerUnit,
            Border.Left, Border.Right, Border.Top, Border.Bottom, Outside.Left, Outside.Right, Outside.Top, Outside.Bottom,
        ];
        foreach (float number in numbers)
        {
            writer.Write(number);
        }

        writer.Write(HasOwnColors);
    }

    internal static Sprite Read(BinaryReader reader)
    {
        Texture2D texture = Assets.Load<Texture2D>(reader.ReadString()) ?? Texture2D.Missing;
        return new Sprite(texture, new Rect(Next(), Next(), Next(), Next()))
        {
            PixelsPerUnit = Next(),
            Border = new Edges(Next(), Next(), Next(), Next()),
            Outside = new Edges(Next(), Next(), Next(), Next()),
            HasOwnColors = reader.ReadBoolean(),
        };

        float Next() => reader.ReadSingle();
    }
}
