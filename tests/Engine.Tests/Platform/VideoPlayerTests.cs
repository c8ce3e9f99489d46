/*
 * Records a short red clip with ffmpeg, plays it through a VideoPlayer and checks which events
 * come and in what order. Whether ffmpeg could write the clip decides the expected outcome:
 * prepared and then ended, or only failed.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Vexmoor.Engine.Tests;

public sealed class VideoPlayerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    public void Dispose()
    {
        Scene.Clear();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void AVideoPlaysToItsEndWhereTheMachineHasADecoder()
    {
        // A space, an ampersand and a dollar bracket would be split or expanded if the path ever
        // passed through a shell unquoted.
        string path = Path.Combine(_folder, "red & $(blue).mp4");
        bool hasDecoder = TryRecord(path);
        VideoPlayer video = new SceneObject("Video").AddComponent<VideoPlayer>();
        List<string> events = [];
        video.Path = path;
        video.Prepared += () =>
        {
            events.Add(video.Picture!.GetPixel(640, 360) is { R: > 0.9f, G: < 0.1f } ? "red" : "wrong");
            video.Play();
        };
        video.Ended += () => events.Add("ended");
        video.Failed += _ => events.Add("failed");

        video.Prepare();
        // The list pattern looks only at the last event, so "red" or "wrong" keeps the frames
        // going.
        while (events is not [.., "ended" or "failed"])
        {
            FrameLoop.Step(1.0 / 60);
            Thread.Sleep(1);
        }

        Assert.Equal(hasDecoder ? ["red", "ended"] : ["failed"], events);
    }

    private static bool TryRecord(string path)
    {
        try
        {
            using var encoder =
                Process.Start("ffmpeg", ["-v", "error", "-f", "lavfi", "-i", "color=red:s=32x32:d=0.2", "-c:v", "mpeg4", path]);
            encoder.WaitForExit();
            return encoder.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            // Process.Start throws this when ffmpeg cannot be started, and the test then expects
            // "failed".
            return false;
        }
    }
}
