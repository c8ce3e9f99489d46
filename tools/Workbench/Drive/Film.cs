using System.Globalization;
using SkiaSharp;

namespace Vexmoor.Workbench;

/// <summary>Draws every frame that a driver runs and keeps some of them, for a strip of single frames with their times.</summary>
internal sealed class Film : IDisposable
{
    private const int MostPictures = 400;
    private const int WidestPicture = 640;
    private const int StripWidth = 1950;

    private readonly Driver _driver;
    private readonly string _path;
    private readonly double _interval;
    private readonly SKRectI _area;
    private readonly SKSizeI _size;
    private readonly double _frameSecondsBefore;
    private readonly List<(string Caption, SKImage Picture)> _pictures = [];
    private double _time;
    private double _keptTime;
    private string _command = "";

    /// <param name="interval">Seconds between the frames that are kept.</param>
    /// <param name="area">The part of the screen to keep, in pixels from the top left.</param>
    public Film(Driver driver, string path, double interval, SKRectI area)
    {
        _driver = driver;
        _path = path;
        _interval = interval;
        _area = area;
        int width = Math.Min(area.Width, WidestPicture);
        _size = new SKSizeI(width, Math.Max(1, area.Height * width / area.Width));
        _frameSecondsBefore = driver.FrameSeconds;
        driver.FrameSeconds = 0;
        FrameLoop.Step(0);
        Keep();
        driver.FrameDrawn = AddFrame;
    }

    /// <summary>Has the next picture tell what was done before it.</summary>
    public void Note(string command) => _command = command;

    /// <summary>Writes the strip and answers its path.</summary>
    public string Develop()
    {
        // A long film grows to both sides, since many viewers refuse a picture of more than 16,000 pixels.
        int columns = Math.Max(StripWidth / _size.Width, (int)Math.Sqrt(_pictures.Count * (double)_size.Height / _size.Width));
        ContactSheet.Write(_path, columns, (_size.Width, _size.Height), _pictures);
        _pictures.Clear();
        return _path;
    }

    public void Dispose()
    {
        _driver.FrameDrawn = null;
        _driver.FrameSeconds = _frameSecondsBefore;
        _pictures.ForEach(kept => kept.Picture.Dispose());
    }

    private void AddFrame(double seconds)
    {
        _time += seconds;
        if (_time - _keptTime < _interval - seconds / 2)
        {
            return;
        }

        if (_pictures.Count == MostPictures)
        {
            throw new UsageException($"The film is full with {MostPictures} pictures. Write 'end-film' earlier, or a longer time between two.");
        }

        Keep();
    }

    private void Keep()
    {
        Texture2D screen = Screen.Capture();
        using var bottomUp = SKImage.FromPixelCopy(
            new SKImageInfo(screen.Width, screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul), screen.Pixels);
        using var surface = SKSurface.Create(new SKImageInfo(_size.Width, _size.Height));
        surface.Canvas.Scale((float)_size.Width / _area.Width, (float)_size.Height / _area.Height);
        surface.Canvas.Translate(-_area.Left, screen.Height - _area.Top);
        surface.Canvas.Scale(1, -1);
        surface.Canvas.DrawImage(bottomUp, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
        string milliseconds = Math.Round(_time * 1000).ToString(CultureInfo.InvariantCulture);
        _pictures.Add(($"{milliseconds} {_command}".TrimEnd(), surface.Snapshot()));
        _keptTime = _time;
        _command = "";
    }
}
