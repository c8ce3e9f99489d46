/*
 * Checks that a 1334 by 750 window is scaled, shrunk to the room and placed with its frame inside
 * it.
 */
namespace Vexmoor.Engine.Tests;

public sealed class WindowPlacementTests
{
    private static readonly WindowFrame Frame = new(Top: 31, Left: 8, Bottom: 8, Right: 8);

    /// <summary>
    /// In the second row the height left is 728 - 31 - 8 = 689, and 689 * 1334 / 750 gives 1225. In
    /// the last the width rules: 1000 - 8 - 8 = 984.
    /// </summary>
    [Theory]
    [InlineData(1920, 1040, 1f, 1334)]
    [InlineData(1366, 728, 1f, 1225)]
    [InlineData(3840, 2080, 2f, 2668)]
    [InlineData(3840, 2080, 1f, 2589)]
    [InlineData(1280, 680, 1.5f, 1140)]
    [InlineData(1000, 1800, 1f, 984)]
    public void AWindowOpensAtAReadableSizeWithItsWholeFrameInView(int roomWidth, int roomHeight, float contentScale, int width)
    {
        var room = new Rect(60, 40, roomWidth, roomHeight);

        var place = WindowPlacement.Fit(1334, 750, contentScale, room, Frame);

        Assert.Equal(width, place.Width);
        Assert.Equal(1334f / 750f, (float)place.Width / place.Height, 0.01f);
        // The upper bound is the right edge of the frame, rearranged.
        Assert.InRange(place.X - Frame.Left, room.X, room.XMax - place.Width - Frame.Left - Frame.Right);
        Assert.InRange(place.Y - Frame.Top, room.Y, room.YMax - place.Height - Frame.Top - Frame.Bottom);
    }
}
