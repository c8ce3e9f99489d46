namespace Vexmoor.Engine;

/// <summary>A number over the life of a particle: keys of (when, value), when from 0 to 1, with straight lines between.</summary>
public readonly struct LifeKeys(Vector2[] keys)
{
    public static implicit operator LifeKeys(float value) => new([new Vector2(0, value)]);

    public float At(float when)
    {
        if (when <= keys[0].X)
        {
            return keys[0].Y;
        }

        for (int i = 1; i < keys.Length; i++)
        {
            if (when <= keys[i].X)
            {
                return float.Lerp(keys[i - 1].Y, keys[i].Y, (when - keys[i - 1].X) / (keys[i].X - keys[i - 1].X));
            }
        }

        return keys[^1].Y;
    }

    internal static LifeKeys Read(BinaryReader reader) => new(reader.ReadEach(reader.ReadStruct<Vector2>));

    internal void Write(BinaryWriter writer) => writer.WriteEach(keys, writer.WriteStruct);
}

/// <summary>A colour at a moment of a particle's life. Its own colour counts only for <see cref="ColorSource.Own"/>.</summary>
public readonly record struct ColorKey(float When, Color Color, ColorSource Source = ColorSource.Own);

/// <summary>Colours that are known only when the effect is played.</summary>
public enum ColorSource
{
    Own,
    SideLight,
    Side,
    SideDark,
    Quality,
}

/// <summary>Two values between which each particle draws its own.</summary>
public readonly record struct Spread(float Least, float Most)
{
    public static implicit operator Spread(float value) => new(value, value);

    public float At(float chance) => Least + ((Most - Least) * chance);
}
