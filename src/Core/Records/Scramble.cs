namespace Vexmoor.Core;

/// <summary>
/// The keyless scramble that lies over language files and settings files. It hides nothing; it keeps them from casual edits.
/// </summary>
public static class Scramble
{
    public const int Step = 37;

    /// <summary>Scrambles or unscrambles in place, and returns the same array.</summary>
    public static byte[] Running(byte[] bytes, int step = Step)
    {
        for (int i = 0; i < bytes.Length; i++)
        {
            bytes[i] ^= (byte)(i * step);
        }

        return bytes;
    }
}
