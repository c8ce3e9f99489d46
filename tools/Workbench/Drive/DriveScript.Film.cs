/*
 * Films the screen, or a part of it, into one picture. StartFilm opens the single film that can
 * run at a time, Run notes commands in it, and EndFilm writes it out; a film still open at the
 * script's end fails the run.
 */
using SkiaSharp;

namespace Vexmoor.Workbench;

// The commands that show how things move.
public sealed partial class DriveScript
{
    private const double UsualFilmMs = 1000.0 / 60;

    private Film? _film;

    private static SKRectI AreaOf(string text)
    {
        // A side that is no whole number, or is negative, becomes -1, which the pattern below
        // refuses. 300,200,640,360 needs a screen of at least 940x560.
        int[] sides = [.. text.Split(',').Select(side => int.TryParse(side, out int pixels) && pixels >= 0 ? pixels : -1)];
        var screen = SKRectI.Create(Screen.Width, Screen.Height);
        return sides is [>= 0 and var left, >= 0 and var top, > 0 and var width, > 0 and var height]
            && SKRectI.Create(left, top, width, height) is var area && screen.Contains(area)
            ? area
            : throw new UsageException($"A part of the screen is written left,top,width,height and lies within {screen.Size}; not '{text}'.");
    }

    private void StartFilm(string[] words)
    {
        RequireGraphics();
        if (_film != null)
        {
            throw new UsageException("A film is running. Write 'end-film' first.");
        }

        double interval = words.Length > 1 ? Number(words[1]) : UsualFilmMs;
        SKRectI area = words.Length > 2 ? AreaOf(words[2]) : SKRectI.Create(Screen.Width, Screen.Height);
        _film = new Film(driver, ScreenOptions.PicturePath(words[0]), interval / 1000, area);
    }

    private void EndFilm()
    {
        using Film film = _film ?? throw new UsageException("No film is running. Write 'film' first.");
        // Cleared before the film is written, so that a failure there leaves no film running.
        _film = null;
        output.WriteLine($"Wrote {film.Develop()}.");
    }
}
