/*
 * Carries a sliced sprite from the build of a bundle into the game. MeasuredIn compares the border
 * with the picture's pixels and answers a copy that knows how much of it is opaque; it has to run
 * before Write, which stores what is known by then. Read turns the same bytes into a Sprite and
 * looks its texture up by name.
 */
namespace Vexmoor.Engine;

/// <summary>A sprite as a bundle holds it. It names its texture, which is a built-in asset.</summary>
public sealed record StoredSprite(string Texture, Rect Rect, float PixelsPerUnit)
{
    public Edges Border { get; init; }

    public Edges Outside { get; init; }

    public bool HasOwnColors { get; init; }

    /// <inheritdoc cref="Sprite.OpaqueBorder"/>
    public float? OpaqueBorder { get; private init; }

    /// <summary>Finds the <see cref="OpaqueBorder"/> in the pixels, which are no longer at hand when the game asks.</summary>
    public StoredSprite MeasuredIn(Texture2D picture)
    {
        // Shares are tried from 16/16 down to 0/16, so the first that passes is the largest. With
        // a border of 32 pixels, a share of 0.75 leaves out the outer 8.
        const int Steps = 16;
        if (Border == default)
        {
            return this;
        }

        // Filtering mixes in the pixels around an area.
        var filtered = new Edges(2, 2, 2, 2);
        for (int step = Steps; step >= 0; step--)
        {
            float share = (float)step / Steps;
            if (IsOpaque(picture, filtered.Grow((Border * new Vector2(1 - share)).Shrink(Rect))))
            {
                return this with { OpaqueBorder = share };
            }
        }

        // Not even the middle is opaque, so the share stays null.
        return this;
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Texture);
        // Read takes these numbers in exactly this order, so a change here needs the same change
        // there.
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
        // A real share lies from 0 to 1, which leaves -1 free to mean none.
        writer.Write(OpaqueBorder ?? -1);
    }

    internal static Sprite Read(BinaryReader reader)
    {
        Texture2D texture = Assets.Load<Texture2D>(reader.ReadString()) ?? Texture2D.Missing;
        // Arguments and initializers run in the order they are written, so each Next call consumes
        // the following number of the stream. Reordering these lines would mix up the values.
        return new Sprite(texture, new Rect(Next(), Next(), Next(), Next()))
        {
            PixelsPerUnit = Next(),
            Border = new Edges(Next(), Next(), Next(), Next()),
            Outside = new Edges(Next(), Next(), Next(), Next()),
            HasOwnColors = reader.ReadBoolean(),
            OpaqueBorder = Next() is var share and >= 0 ? share : null,
        };

        float Next() => reader.ReadSingle();
    }

    private static bool IsOpaque(Texture2D picture, Rect pixels)
    {
        // Pixels that the rectangle covers only in part count too: from 2.5 to 5.5 it checks 2, 3,
        // 4 and 5.
        for (int y = (int)pixels.Y; y < pixels.YMax; y++)
        {
            for (int x = (int)pixels.X; x < pixels.XMax; x++)
            {
                if (picture.GetPixel(x, y).A < 1)
                {
                    return false;
                }
            }
        }

        return true;
    }
}
