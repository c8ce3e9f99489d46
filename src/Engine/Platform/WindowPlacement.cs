namespace Vexmoor.Engine;

/// <summary>The edges that the desktop draws around a window.</summary>
internal readonly record struct WindowFrame(int Top, int Left, int Bottom, int Right)
{
    /// <summary>For a desktop that frames a window only when it shows it.</summary>
    public static WindowFrame Usual(float contentScale) => new((int)(32 * contentScale), 1, 1, 1);
}

/// <summary>Where a window opens, without its frame: large enough to be read on that display, and with the whole frame in view.</summary>
internal readonly record struct WindowPlacement(int X, int Y, int Width, int Height)
{
    private const float SmallestShare = 0.7f;

    /// <param name="width">The width on a display of ordinary density; the placement keeps the shape.</param>
    /// <param name="contentScale">How much larger than on such a display the person wants to see things.</param>
    /// <param name="room">The display without its bars.</param>
    public static WindowPlacement Fit(int width, int height, float contentScale, Rect room, WindowFrame frame)
    {
        float roomWidth = room.Width - frame.Left - frame.Right;
        float roomHeight = room.Height - frame.Top - frame.Bottom;
        float wanted = Math.Max(contentScale, SmallestShare * Math.Min(room.Width / width, room.Height / height));
        float scale = Math.Min(wanted, Math.Min(roomWidth / width, roomHeight / height));
        (int ownWidth, int ownHeight) = ((int)(width * scale), (int)(height * scale));
        float x = room.X + frame.Left + ((roomWidth - ownWidth) / 2);
        float y = room.Y + frame.Top + ((roomHeight - ownHeight) / 2);
        return new WindowPlacement((int)x, (int)y, ownWidth, ownHeight);
    }
}
